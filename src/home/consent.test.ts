/*
 * Runs `Consent` against a scripted phone, ads service and notice, which write questions, events
 * and decisions about reports into the shared list `said`, so that a whole start can be compared
 * as one ordered list. `setUp` builds the scene from a few circumstances. Its `settle` plays one
 * start of the app, and a second call is the next start, with the stored preferences and the
 * phone's answers kept. A table checks such pairs on both systems; two further tests cover the
 * form's interval and an app closed in the middle of a question.
 */
import { describe, expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { failTest, preferencesOn } from "../../tests/support/preferences-on";
import { day } from "../base/clock";
import type { ConfigRecord } from "../config/config-record";
import { preferenceKeys } from "../storage/preference-keys";
import { Consent } from "./consent";

interface Circumstances {
  isIos?: boolean;
  type?: string;
  formStatus?: number;
  noticeStatus?: number;
  isKnown?: boolean;
  hasForm?: boolean;
  hasPolicies?: boolean;
}

function setUp({
  isIos = false,
  type = "admob",
  formStatus = 3,
  noticeStatus = 0,
  isKnown = true,
  hasForm = true,
  hasPolicies = true,
}: Circumstances) {
  // No test winds this clock, so a second start comes 0 days after the first, and a form that was
  // answered isn't due again.
  const clock = new ManualClock(100 * day);
  const preferences = preferencesOn(undefined, clock);
  const said: string[] = [];
  const say = <T>(text: string, answer: T): T => {
    said.push(text);
    return answer;
  };
  /** Phones show each of their own questions only once. */
  const phone = { notifications: "", tracking: 0, isClosedAtQuestion: false };
  // The clock given to `Consent` calls back at once, so its pauses take no real time.
  const consent = new Consent({
    preferences,
    clock: { now: () => clock.now(), after: (_, callback) => callback() ?? (() => {}) },
    remoteConfig: { read: <T>({ fallback }: ConfigRecord<T>) => ({ ...fallback, type, checkGapD: 7 }) },
    analytics: {
      // Parameter values follow the name, as in "at_result authorized".
      logEvent: (name, parameters) => said.push([name, ...Object.values(parameters ?? {})].join(" ")),
      setUserProperty: (name, value) => said.push(`${name}=${value}`),
    },
    ads: {
      requestGdpr: async () => say("form?", formStatus),
      checkConsentDialogStatus: async () => noticeStatus,
      afterAcceptPrivacy: async () => say("ads begin", undefined),
    },
    tracking: {
      async requestATTrackingPermission() {
        // A phone that has its answer returns false without asking, which sends `Consent` to the
        // status instead.
        if (phone.tracking) return false;
        if (phone.isClosedAtQuestion) {
          phone.isClosedAtQuestion = false;
          // Never resolves, like a question whose app is gone. The flag is cleared first, so the
          // next start can ask properly.
          return new Promise(() => {});
        }
        // Status 3 is "authorized" in `trackingStates`, hence the "at_granted" of a second start.
        phone.tracking = 3;
        return say("tracking?", true);
      },
      getTrackingAuthorizationStatus: async () => phone.tracking,
    },
    allowReports: (isAllowed) => said.push(`reports ${isAllowed ? "begin" : "refused"}`),
    isIos,
    hasForm,
    hasPolicies,
    showNotice: async () => say("notice?", isKnown),
    async requestNotifications() {
      // `||=` evaluates `say` just while there is no answer, so the question is recorded once per
      // phone.
      phone.notifications ||= say("notifications?", "granted");
      return phone.notifications;
    },
    reportError: failTest,
  });
  /** The steps of a start, in order. */
  const settle = async () => {
    // Emptied in place, because the fakes hold on to this same array.
    said.length = 0;
    await consent.settle();
    // Outside iOS, `consent.settle()` doesn't wait for the permissions, so this entry may come
    // later. It is logged at each start and at no fixed place, so it is left out of the
    // comparison.
    await vi.waitFor(() => expect(said).toContain("push_perm=granted"));
    return said.filter((text) => text !== "push_perm=granted");
  };
  return { clock, preferences, phone, consent, settle };
}

const form = ["at_dialog_show", "form?"];
const afterForm = ["notifications?", "tracking?"];
/**
 * Without the form, "at_dialog_show" follows the tracking question; with it, the event precedes
 * the form.
 */
const ownQuestions = [...afterForm, "at_dialog_show"];
const begin = ["reports begin", "ads begin"];
const yes = [...ownQuestions, ...begin];
const no = [...ownQuestions, "reports refused"];
const notice = ["privacy_dialog_imp", "notice?"];
const unclear = [...form, "gdpr=UNKNOWN"];
/**
 * Nothing was stored after a negative status, so the form returns and reports are refused again.
 * Tracking was already answered, so its status is logged instead.
 */
const unclearAgain = [...unclear, "at_result authorized", "at_granted", "reports refused"];

describe.each(["android", "ios"])("on %s", (system) => {
  const isIos = system === "ios";
  /** Only iOS asks about tracking. */
  const here = (steps: readonly string[]) => steps.filter((step) => isIos || !/^(tracking|at_)/.test(step));

  // Unanswered questions are asked again.
  test.each<[Circumstances, first: string[], second: string[], isSettled: boolean]>([
    [{ formStatus: 3 }, [...form, "gdpr=EXPLICIT_YES", ...afterForm, ...begin], [], true],
    [{ formStatus: 2 }, [...form, "gdpr=GDPR_NOT_APPLIES", ...afterForm, ...begin], [], true],
    [{ formStatus: 1 }, [...form, ...afterForm, "reports refused"], [], true],
    [{ formStatus: 0 }, [...unclear, ...afterForm, "reports refused"], [], true],
    [{ formStatus: -100 }, [...unclear, ...afterForm, "reports refused"], unclearAgain, false],
    [{ formStatus: -200 }, [...unclear, ...afterForm, "reports refused"], unclearAgain, false],
    [{ type: "own" }, [...notice, ...yes], [], true],
    [{ type: "own", noticeStatus: 2 }, yes, [], true],
    [{ type: "own", noticeStatus: -6 }, no, ["reports refused"], false],
    [{ type: "own", isKnown: false }, [...notice, ...no], [...notice, "reports refused"], false],
    [{ hasForm: false }, [...notice, ...yes], [], true],
    [{ hasForm: false, hasPolicies: false }, no, ["reports refused"], true],
  ])(
    "two starts with %o ask and report what they should",
    async (circumstances, first, second, isSettled) => {
      const { consent, settle } = setUp({ isIos, ...circumstances });
      expect(await settle()).toEqual(here(first));
      // Form status 1 or 0 is a refusal, but still an answer, so it settles the matter. Negative
      // ones store nothing and leave it open. With neither form nor policies it is settled without
      // any stored answer.
      expect(await consent.isSettled()).toBe(isSettled);
      expect(await settle()).toEqual(here(second));
    },
  );
});

test("the form is shown again after its interval, also if the clock was set back by as much", async () => {
  const { clock, preferences, settle } = setUp({});
  // The comparison is strict: exactly 7 days isn't due, and one millisecond more is. The last time
  // lies in the future, where the absolute difference counts.
  for (const [shownAt, isDue] of [
    [clock.now() - 7 * day, false],
    [clock.now() - 7 * day - 1, true],
    [clock.now() + 7 * day + 1, true],
  ] as const) {
    // Written anew each round, since a start that shows the form stores the current time here.
    await preferences.write(preferenceKeys.latestShownFundingChoicesTime, shownAt);
    expect((await settle()).includes("form?")).toBe(isDue);
  }
});

test("closing the app while iOS asks its question doesn't lose earlier answers", async () => {
  const { phone, settle } = setUp({ isIos: true });
  phone.isClosedAtQuestion = true;
  void settle();
  // The cleared flag tells that the first start has reached the tracking question, where it hangs
  // for good.
  await vi.waitFor(() => expect(phone.isClosedAtQuestion).toBe(false));
  // On iOS, answers are stored after the tracking question, so the form comes again. The
  // notification answer is kept by the phone and isn't asked for twice.
  expect(await settle()).toEqual([...form, "gdpr=EXPLICIT_YES", "tracking?", ...begin]);
});
