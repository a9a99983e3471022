import type { Clock } from "../../src/base/clock";
import type { ReportError } from "../../src/base/report-error";
import { SharedPreferenceHelper } from "../../src/storage/shared-preference-helper";
import { StoredTexts } from "../../src/storage/stored-texts";
import { ManualClock } from "./manual-clock";
import { MemoryTexts } from "./memory-texts";

export const failTest: ReportError = (error) => {
  throw error;
};

/** What the app keeps of a phone's stored texts. Its changes are stored as soon as the running code is done. */
export const storedTextsOn = (phone = new MemoryTexts(), reportError = failTest) =>
  new StoredTexts(phone, async () => {}, reportError);

/** The preferences of a phone that stores these texts. An error that they report fails the test. */
export const preferencesOn = (
  texts = new MemoryTexts(),
  clock: Clock = new ManualClock(),
  reportError = failTest,
) => SharedPreferenceHelper.create(storedTextsOn(texts, reportError), storedTextsOn(), clock, reportError);
