import type { Clock } from "../../src/base/clock";
import { SharedPreferenceHelper } from "../../src/storage/shared-preference-helper";
import { ManualClock } from "./manual-clock";
import { MemoryTexts } from "./memory-texts";

/** The preferences of a phone that stores these texts. An error that they report fails the test. */
export const preferencesOn = (texts = new MemoryTexts(), clock: Clock = new ManualClock()) =>
  SharedPreferenceHelper.create(texts, new MemoryTexts(), clock, (error) => {
    throw error;
  });
