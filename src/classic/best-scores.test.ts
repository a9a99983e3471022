import { expect, test } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { BestScores } from "./best-scores";

const best = (score: number) => ({ startTime: "2026-05-13", score });
const ranking = { endlessHistory: { week: best(1200), month: best(3000), highest: best(5000) } };

test.each([
  [800, { title: "THIS WEEK", score: 1200 }],
  [1500, { title: "THIS MONTH", score: 3000 }],
  [3000, { title: "THIS MONTH", score: 3000 }],
  [3001, { title: "BEST", score: 5000 }],
  [6000, undefined],
])("at %i the next best is %j", (score, next) => {
  const preferences = SharedPreferenceHelper.create(
    new MemoryTexts(),
    new MemoryTexts(),
    new ManualClock(),
    () => {},
  );
  const bests = new BestScores({ score }, ranking, preferences);
  bests.begin();
  expect(bests.next).toEqual(next);
});
