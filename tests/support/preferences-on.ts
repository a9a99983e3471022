import type { Clock } from "../../src/base/clock";
import type { ReportError } from "../../src/base/report-error";
import { SharedPreferenceHelper } from "../../src/storage/shared-preference-helper";
import { StoredTexts } from "../../src/storage/stored-texts";
import { ManualClock } from "./manual-clock";
import { MemoryTexts } from "./memory-texts";

export const failTest: ReportError = (error) => {
  throw error;
};

/** The app's copy of a phone's stored texts. Changes are stored as soon as the current code has finished. */
export const storedTextsOn = (phone = new MemoryTexts(), reportError = failTest) =>
  new StoredTexts(phone, async () => {}, reportError);

/** The preferences of a phone that stores these texts. Reported errors fail the test. */
export const preferencesOn = (
  texts = new MemoryTexts(),
  clock: Clock = new ManualClock(),
  reportError = failTest,
) => SharedPreferenceHelper.create(storedTextsOn(texts, reportError), storedTextsOn(), clock, reportError);
