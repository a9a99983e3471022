/*
 * Checks the whole path from a failure to a shared log file for leaked credentials. One secret
 * string is planted in storage, in the server's answer, in the login call and in the user's
 * tokens, and the resulting errors go through `CrashlyticsUtils` into a `LoggerFile` on an
 * in-memory folder. `shareLog` finds that logger and the user through the `Injector`, so both must
 * be registered before it runs. A stubbed `navigator.share` catches what would leave the device.
 */
import { afterEach, expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryLogFolder } from "../../tests/support/memory-log-folder";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { storedTextsOn } from "../../tests/support/preferences-on";
import { NetworkHelper } from "../backend/network-helper";
import { storedUserInfo } from "../backend/records";
import { UserStore } from "../backend/user-store";
import { Injector } from "../base/injector";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { LoggerFile } from "../reporting/logger-file";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { shareLog } from "./share-log";

/**
 * The same text is used in all places, so a single search at the end finds a leak from any of
 * them.
 */
const secret = "K7-x9Q";

afterEach(() => vi.unstubAllGlobals());

test("the shared log names the account, but contains nothing to log in with or to reach the phone", async () => {
  // The clock starts on 1 January 2027, local time, so today's file is 27_01_01 and the existing
  // 26_12_31 is from the day before.
  const clock = new ManualClock(+new Date(2027, 0, 1));
  const folder = new MemoryLogFolder({ "26_12_31": "yesterday" });
  const loggerFile = Injector.singleton(LoggerFile, new LoggerFile(clock, async () => folder));
  const { recordError } = new CrashlyticsUtils(undefined, loggerFile);

  // All stored secrets are damaged, and their errors are logged.
  const secrets = new MemoryTexts({ user_info: secret });
  const preferences = SharedPreferenceHelper.create(
    storedTextsOn(),
    storedTextsOn(secrets),
    clock,
    recordError,
  );
  await preferences.read(storedUserInfo);
  vi.stubGlobal("fetch", async () => new Response(secret));
  await new NetworkHelper({ address: "https://play.example", appId: "nuvetta" }, { logEvent() {} })
    .login(secret)
    .catch(recordError);
  clock.wind(5000);
  await vi.waitFor(() => expect(loggerFile).toHaveProperty("isWriting", false));

  const userInfo = { uid: "player 1", token: secret, firebaseToken: secret, deviceToken: secret };
  Injector.singleton(UserStore, { userInfo } as UserStore);
  const share = vi.fn(async (_: ShareData) => {});
  vi.stubGlobal("document", { title: "Nuvetta" });
  vi.stubGlobal("navigator", { userAgent: "", canShare: () => true, share });
  await shareLog();
  // The fallbacks let a share that never happened fail at the expectations below rather than while
  // destructuring.
  const { title, text, files = [] } = share.mock.lastCall?.[0] ?? {};
  expect(title).toMatch(/^Feedback - Nuvetta\(A\d.* - web\)$/);
  expect(text).toMatch(/ - v\d.*-web - player 1 \r\n$/);
  expect(files.map(({ name }) => name)).toEqual(["27_01_01.txt", "26_12_31.txt"]);
  const log = await files[0]?.text();
  // The unreadable record and the failed login leave one entry each. Without this count, the
  // search for the secret would also pass on an empty log.
  expect(log?.match(/record error!/g)).toHaveLength(2);
  expect(text + String(log)).not.toContain(secret);
});
