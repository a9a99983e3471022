import { Capacitor, WebPlugin } from "@capacitor/core";
import { FirebaseMessaging, type FirebaseMessagingPlugin } from "@capacitor-firebase/messaging";
import { beforeEach, expect, test, vi } from "vitest";
import type { PushService } from "../device/cloud/cloud-services";
import { ConsentGatedService } from "../device/cloud/consent-gated-service";
import { FirebasePushService } from "../device/cloud/firebase-push";
import { CloudMessagingStore } from "./cloud-messaging-store";

/** What the device stores between runs. */
const kept = vi.hoisted(() => new Map<string, string>());
vi.mock("@capacitor/preferences", () => ({
  Preferences: {
    get: async ({ key }: { key: string }) => ({ value: kept.get(key) ?? null }),
    set: async ({ key, value }: { key: string; value: string }) => void kept.set(key, value),
  },
}));
vi.mock("@capacitor-firebase/messaging", () => ({ FirebaseMessaging: {} }));

/** The phone's side of the plugin. It holds events back until there is a listener. */
class PhoneMessaging extends WebPlugin implements Pick<FirebaseMessagingPlugin, "getToken" | "deleteToken"> {
  getToken = vi.fn(async () => ({ token: "push-1" }));
  deleteToken = vi.fn(async () => {});

  tap = (data: unknown, id = "message 1", actionId = "tap") =>
    this.notifyListeners("notificationActionPerformed", { actionId, notification: { id, data } }, true);
  receive = (data?: unknown) =>
    this.notifyListeners("notificationReceived", { notification: { id: "message 1", data } }, true);
}

beforeEach(() => {
  kept.clear();
  vi.spyOn(Capacitor, "isNativePlatform").mockReturnValue(true);
});

/** One run of the app on a phone. */
function start() {
  const phone = new PhoneMessaging();
  Object.assign(FirebaseMessaging, {
    getToken: phone.getToken,
    deleteToken: phone.deleteToken,
    addListener: phone.addListener.bind(phone),
  });
  const opened: string[] = [];
  const counted: unknown[] = [];
  const onError = vi.fn();
  const service = new ConsentGatedService<PushService>(async () => new FirebasePushService(), onError);
  const messaging = new CloudMessagingStore({
    push: service.front,
    pages: { dispatchUri: async (uri) => void opened.push(uri) },
    analytics: { logEventEx: (name, details) => counted.push([name, details]) },
  });
  return { phone, opened, counted, onError, service, messaging };
}

const settled = () => new Promise((resolve) => setTimeout(resolve, 20));

test("there is a token as soon as the player agrees to reports and to messages, and none before", async () => {
  const { phone, service, messaging } = start();
  service.allow(true);
  await settled();
  expect(phone.getToken).not.toHaveBeenCalled();
  // Messages to all players arrive even if no server of ours asks for the token.
  service.front.allowMessages(true);
  await vi.waitFor(() => expect(phone.getToken).toHaveBeenCalled());
  expect(await messaging.getToken()).toBe("push-1");
  expect(phone.getToken).toHaveBeenCalledOnce();
});

test("a player who refuses has no token, and one who changes their mind loses it at each start", async () => {
  const refuse = async ({ service, messaging, phone }: ReturnType<typeof start>, allowsReports: boolean) => {
    service.allow(allowsReports);
    service.front.allowMessages(false);
    expect(await messaging.getToken()).toBeUndefined();
    await settled();
    expect(phone.getToken).not.toHaveBeenCalled();
    return phone.deleteToken.mock.calls.length;
  };
  expect(await refuse(start(), true)).toBe(0);
  expect(await refuse(start(), false)).toBe(0);
  const { service, messaging } = start();
  service.allow(true);
  service.front.allowMessages(true);
  await messaging.getToken();
  expect(await refuse(start(), true)).toBe(1);
  expect(await refuse(start(), false)).toBe(1);
});

test("a phone without a token only lacks messages", async () => {
  const { phone, onError, service, messaging } = start();
  phone.getToken.mockRejectedValue(new Error("No APNS token"));
  service.allow(true);
  service.front.allowMessages(true);
  expect(await messaging.getToken()).toBeUndefined();
  expect(onError).toHaveBeenCalledOnce();
});

test("a tapped message opens its page once, and one that arrives during play is only counted", async () => {
  const { phone, opened, counted, service } = start();
  // This tap has launched the app.
  phone.tap({ uri: "/ranking", aps: {} });
  service.allow(true);
  await vi.waitFor(() => expect(opened).toEqual(["/ranking"]));
  phone.tap({ uri: "/task" }, "message 2", "dismiss");
  phone.receive({ cmd: "gift", uri: "/task?day=1" });
  for (const damaged of [undefined, null, "/task", { uri: 5, cmd: {} }]) {
    phone.receive(damaged);
    phone.tap(damaged, "");
  }
  phone.tap({ uri: "/task" }, "message 3");
  await vi.waitFor(() => expect(opened).toEqual(["/ranking", "/task"]));
  expect(counted).toEqual([
    ["push_receive", { itemCategory: "gift", itemName: "task" }],
    ...Array(4).fill(["push_receive", {}]),
  ]);

  const again = start();
  again.phone.tap({ uri: "/task" }, "message 3");
  again.service.allow(true);
  await settled();
  expect(again.opened).toEqual([]);
});
