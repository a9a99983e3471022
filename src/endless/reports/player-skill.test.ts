/*
 * Covers two measures of a player's skill. The first test feeds wipes to SkilledUserDetector and
 * counts how often it calls back. The second plays one tray through DynamicDifficultyReporter,
 * restarts it from the stored texts and looks at the logged events.
 */
import { expect, test } from "vitest";
import { MemoryTexts } from "../../../tests/support/memory-texts";
import { preferencesOn } from "../../../tests/support/preferences-on";
import { SkilledUserDetector } from "../../classic/reports/skilled-user-detector";
import { CandidateData } from "../../puzzle/rules/candidate-data";
import type { GeneratorResult } from "../../puzzle/rules/candidates-generator";
import { DynamicDifficultyReporter } from "./dynamic-difficulty-reporter";

// Each wipe is a step, a number of lines and whether it belongs to a combo. The last case goes on
// after the mark is earned and still expects 1, so a player is marked once.
test.each<[string, [step: number, lines: number, isCombo: boolean][], number]>([
  ["two lines at once", [[12, 2, false]], 1],
  ["two lines, but too late", [[31, 2, false]], 0],
  [
    "single lines",
    [
      [5, 1, false],
      [6, 1, false],
      [7, 1, false],
    ],
    0,
  ],
  ["one wipe in a combo", [[5, 1, true]], 0],
  [
    "two wipes in a combo, then more",
    [
      [5, 1, true],
      [9, 1, true],
      [10, 3, true],
    ],
    1,
  ],
])("%s", async (_, wipes, marks) => {
  let marked = 0;
  const detector = new SkilledUserDetector(preferencesOn(), { logEvent() {} }, () => {
    marked++;
  });
  // Awaited one by one, so that the detector sees the wipes in order.
  for (const wipe of wipes) await detector.detect(...wipe);
  expect(marked).toBe(marks);
});

const puzzle: GeneratorResult = {
  candidates: ["11|11", "111", "1"].map(CandidateData.fromKey),
  strategy: "combine",
  filledCount: 55,
  positions: [],
};

// The pieces are placed in another order than they were dealt in, which must not matter. A fourth
// piece spoils the solution, although the three right ones are there too.
test.each([
  ["placing exactly its pieces", ["1", "11|11", "111"], puzzle, [{ count: 1, total_count: 1 }]],
  ["leaving one out", ["1", "11|11"], puzzle, []],
  ["placing another one in between", ["1", "11|11", "111", "11"], puzzle, []],
  ["pieces that are no puzzle", ["1", "11|11", "111"], { ...puzzle, strategy: "wipe" } as const, []],
])("a puzzle is solved by %s", async (_, placed, generated, events) => {
  const texts = new MemoryTexts();
  const logged: unknown[] = [];
  const start = async () => {
    const reporter = new DynamicDifficultyReporter(preferencesOn(texts), {
      logEvent: (_name, parameters) => logged.push(parameters),
    });
    await reporter.initialize();
    return reporter;
  };

  const reporter = await start();
  reporter.onCandidatesGenerated(generated);
  // The changed block style shows that only the shapes are compared.
  for (const key of placed) reporter.onCandidateFilled(CandidateData.fromKey(key).changeBlockStyle(2));
  await reporter.saveRecord();
  // A solved puzzle is counted only when the next tray comes. Here that happens in a second
  // reporter, which knows the puzzle only from the saved record.
  (await start()).onCandidatesGenerated();
  expect(logged).toEqual(events);
});
