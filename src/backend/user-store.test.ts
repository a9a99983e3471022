import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { failTest, storedTextsOn } from "../../tests/support/preferences-on";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import type { NetworkHelper } from "./network-helper";
import { UserStore } from "./user-store";

/** A phone with push messages, whose data survives between runs, and the calls to the server and to analytics. */
function setUp() {
  const plain = new MemoryTexts();
  const secrets = new MemoryTexts();
  const said: string[] = [];
  const phone = { timezone: "Europe/Berlin", pushToken: "push-1" as string | undefined | Promise<string> };
  const server = {
    login: vi.fn(async (_secret: string) => {
      said.push("login");
      return {
        uid: "player 1",
        token: "secret token",
        new: true,
        firebaseToken: "",
        createdAtTimestamp: 5,
        deviceToken: null,
      };
    }),
    createDevice: vi.fn(
      async ({ deviceToken }: { deviceToken: string }) => void said.push(`device ${deviceToken}`),
    ),
    setApiToken() {},
  };
  const start = async () => {
    said.length = 0;
    const reportError = vi.fn();
    const users = new UserStore({
      network: server as unknown as NetworkHelper,
      messaging: { getToken: async () => phone.pushToken },
      device: { getDeviceInfo: async () => ({ timezone: phone.timezone }) as never },
      preferences: SharedPreferenceHelper.create(
        storedTextsOn(plain),
        storedTextsOn(secrets),
        new ManualClock(),
        failTest,
      ),
      analytics: {
        logEvent: (name, parameters = {}) => said.push([name, ...Object.values(parameters)].join(" ")),
        logUserAction() {},
        setUserId() {},
        setUserProperty() {},
      },
      reportError,
    });
    await users.init();
    await new Promise((resolve) => setTimeout(resolve, 5));
    return { users, reportError };
  };
  return { plain, said, phone, server, start };
}

test("the first start creates an account and registers the device, later ones only send changes", async () => {
  const { plain, said, phone, start } = setUp();
  const { users } = await start();
  const account = users.userInfo?.uid;
  expect(said).toEqual([
    "login",
    "login_success",
    "device_login 1 0",
    "token_fetched",
    "device push-1",
    "token_reported",
    "report_token 1 0",
  ]);
  expect([...plain.texts.values()].join()).not.toMatch(/push-1|secret/);

  expect((await start()).users.userInfo?.uid).toBe(account);
  expect(said).toEqual(["token_fetched"]);
  phone.timezone = "Asia/Tokyo";
  await start();
  expect(said).toContain("device push-1");
  phone.pushToken = undefined;
  await start();
  expect(said).toEqual([]);
});

test("a device whose registration failed is registered at the next start", async () => {
  const { said, server, start } = setUp();
  server.createDevice.mockRejectedValueOnce(new Error("offline"));
  expect((await start()).reportError).toHaveBeenCalledOnce();
  expect(said.at(-1)).toBe("report_token 0 0");
  await start();
  expect(said).toContain("device push-1");
});

test("a player who allows messages during a run gets them from then on", async () => {
  const { said, phone, start } = setUp();
  let allow: (token: string) => void = expect.unreachable;
  phone.pushToken = new Promise((resolve) => {
    allow = resolve;
  });
  await start();
  expect(said.at(-1)).toBe("device_login 1 0");
  allow("push-1");
  await vi.waitFor(() => expect(said).toContain("device push-1"));
});

test("a failed login is repeated with the same secret when the account is next needed", async () => {
  const { said, server, start } = setUp();
  server.login.mockRejectedValueOnce(new Error("offline"));
  await expect(start()).rejects.toThrow("offline");
  expect(said).toEqual(["device_login 0 0"]);
  await start();
  const [[first], [second]] = server.login.mock.calls as [[string], [string]];
  expect(first).toMatch(/^[\da-f]{32}$/);
  expect(second).toBe(first);
});
