import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { preferencesOn } from "../../tests/support/preferences-on";
import { day } from "../base/clock";
import type { ConfigRecord } from "../config/config-record";
import { preferenceKeys } from "../storage/preference-keys";
import { Consent } from "./consent";

interface Circumstances {
  type?: string;
  formStatus?: number;
  noticeStatus?: number;
  isKnown?: boolean;
  hasForm?: boolean;
  hasPolicies?: boolean;
}

async function setUp({
  type = "admob",
  formStatus = 3,
  noticeStatus = 0,
  isKnown = true,
  hasForm = true,
  hasPolicies = true,
}: Circumstances) {
  const clock = new ManualClock(100 * day);
  const preferences = preferencesOn(undefined, clock);
  const said: string[] = [];
  const say = <T>(text: string, answer: T): T => {
    said.push(text);
    return answer;
  };
  const consent = new Consent({
    preferences,
    clock: { now: () => clock.now(), after: (_, callback) => callback() ?? (() => {}) },
    remoteConfig: { read: <T>({ fallback }: ConfigRecord<T>) => ({ ...fallback, type, checkGapD: 7 }) },
    analytics: {
      logEvent: (name, parameters) => said.push([name, ...Object.values(parameters ?? {})].join(" ")),
      setUserProperty: (name, value) => said.push(`${name}=${value}`),
    },
    ads: {
      requestGdpr: async () => say("form", formStatus),
      checkConsentDialogStatus: async () => noticeStatus,
      afterAcceptPrivacy: async () => say("accepted", undefined),
    },
    tracking: {
      requestATTrackingPermission: async () => say("tracking", false),
      getTrackingAuthorizationStatus: async () => 3,
    },
    allowReports: (isAllowed) => said.push(`reports ${isAllowed ? "allowed" : "refused"}`),
    isIos: false,
    hasForm,
    hasPolicies,
    showNotice: async () => say("notice", isKnown),
    requestNotifications: async () => "granted",
  });
  const settle = async () => {
    said.length = 0;
    await consent.settle();
    await vi.waitFor(() => expect(said).toContain("push_perm=granted"));
    return said.filter((text) => text !== "push_perm=granted");
  };
  return { clock, preferences, consent, settle };
}

test.each([
  [{}, ["form", "gdpr=EXPLICIT_YES", "reports allowed", "accepted"], true],
  [{ formStatus: 2 }, ["form", "gdpr=GDPR_NOT_APPLIES", "reports allowed", "accepted"], true],
  [{ formStatus: 1 }, ["form", "reports refused"], true],
  [{ formStatus: 0 }, ["form", "gdpr=UNKNOWN", "reports refused"], true],
  [{ formStatus: -100 }, ["form", "gdpr=UNKNOWN", "reports refused"], false],
  [{ formStatus: -200 }, ["form", "gdpr=UNKNOWN", "reports refused"], false],
  [{ type: "own" }, ["privacy_dialog_imp", "notice", "tracking", "reports allowed", "accepted"], true],
  [{ type: "own", noticeStatus: 2 }, ["tracking", "reports allowed", "accepted"], true],
  [{ type: "own", noticeStatus: -6 }, ["tracking", "reports refused"], false],
  [{ type: "own", isKnown: false }, ["privacy_dialog_imp", "notice", "tracking", "reports refused"], false],
  [{ hasForm: false }, ["privacy_dialog_imp", "notice", "tracking", "reports allowed", "accepted"], true],
  [{ hasForm: false, hasPolicies: false }, ["tracking", "reports refused"], true],
] as const)("with %o the player meets %o", async (circumstances, expected, isSettled) => {
  const { consent, settle } = await setUp(circumstances);
  expect((await settle()).sort()).toEqual([...expected].sort());
  expect(await consent.isSettled()).toBe(isSettled);
  // What was left unanswered is asked again.
  const again = await settle();
  expect(again.some((text) => text === "form" || text === "notice")).toBe(
    !isSettled && expected.some((text) => text === "form" || text === "notice"),
  );
});

test("the form comes again after more than its days, also when the clock was set back by so much", async () => {
  const { clock, preferences, settle } = await setUp({});
  for (const [shownAt, isDue] of [
    [clock.now() - 7 * day, false],
    [clock.now() - 7 * day - 1, true],
    [clock.now() + 7 * day + 1, true],
  ] as const) {
    await preferences.write(preferenceKeys.latestShownFundingChoicesTime, shownAt);
    expect((await settle()).includes("form")).toBe(isDue);
  }
});
