/*
 * Checks when the permission question appears, in a browser and on a phone. The browser cases run
 * against globals that `setUp` stubs, the phone case against a plugin with fixed answers. Both
 * compare the returned word as well as the number of questions.
 */
import { afterEach, expect, test, vi } from "vitest";
import { phoneWith } from "../../tests/support/phone-with";
import { requestNotifications } from "./notification-permission";

afterEach(() => vi.unstubAllGlobals());

/** A browser that lets pages ask right after a touch. */
function setUp(permission: string, isTouched: boolean) {
  // A real event target, so that a test can set off the click listener with `dispatchEvent`.
  const page = new EventTarget();
  const browser = { permission, requestPermission: vi.fn(async () => "granted") };
  vi.stubGlobal("Notification", browser);
  // The code looks for the name in `window` but uses the global, so both have to lead to the same
  // object.
  vi.stubGlobal("window", Object.assign(page, { Notification: browser }));
  vi.stubGlobal("navigator", { userActivation: { isActive: isTouched } });
  return { page, browser };
}

test.each([
  { permission: "default", isTouched: true, asked: 1, answer: "granted" },
  { permission: "granted", isTouched: false, asked: 0, answer: "granted" },
  { permission: "denied", isTouched: true, asked: 0, answer: "denied" },
])(
  "a browser that says $permission is asked $asked times",
  async ({ permission, isTouched, asked, answer }) => {
    const { browser } = setUp(permission, isTouched);
    expect(await requestNotifications(true, false)).toBe(answer);
    expect(browser.requestPermission).toHaveBeenCalledTimes(asked);
  },
);

test("a browser is asked at the player's next touch, and only if there are messages", async () => {
  const { page, browser } = setUp("default", false);
  const answer = requestNotifications(true, false);
  // The click listener is already in place when the call returns. This step gives a premature
  // question the chance to show up.
  await Promise.resolve();
  expect(browser.requestPermission).not.toHaveBeenCalled();
  page.dispatchEvent(new Event("click"));
  expect(await answer).toBe("granted");

  // Reminders alone don't count in a browser, so the count stays at the one question from the
  // click above.
  expect(await requestNotifications(false, true)).toBeUndefined();
  expect(browser.requestPermission).toHaveBeenCalledOnce();
});

test("a phone is asked only if there are messages or reminders", async () => {
  const requestPermissions = vi.fn(() => ({ display: "denied" }));
  phoneWith("android", {
    LocalNotifications: { checkPermissions: () => ({ display: "prompt" }), requestPermissions },
  });
  expect(await requestNotifications(false, false)).toBeUndefined();
  expect(requestPermissions).not.toHaveBeenCalled();
  // "prompt" isn't "granted", so each of these calls asks, and the phone's answer comes back
  // instead of "not_determined".
  expect([await requestNotifications(true, false), await requestNotifications(false, true)]).toEqual([
    "denied",
    "denied",
  ]);
});
