/*
 * Checks that the choice keeps two real stores in step: the curve that games are dealt by, and the
 * one that testers see as picked. The observers passed in never report a value, so the test itself
 * plays the part of remote configuration.
 */
import { runInAction } from "mobx";
import { expect, test } from "vitest";
import { curve } from "../puzzle/difficulty/difficult-curves";
import { DifficultyStore } from "../puzzle/difficulty/difficulty-store";
import { DebugStore } from "./debug-store";
import { DifficultyChoice } from "./difficulty-choice";

test("a curve chosen by testers is used until they go back, or until remote configuration brings another", () => {
  const observe = () => () => {};
  const difficulty = new DifficultyStore(
    { observeString: observe, observeInt: observe },
    { logEventEx() {} },
  );
  const debug = new DebugStore();
  const choice = new DifficultyChoice(difficulty, debug);
  const [usual, easy, hard, remote] = [
    difficulty.candidateDifficultyScoreConfigs,
    curve("easy", { 0: "diff-0" }),
    curve("hard", { 0: "diff-10" }),
    curve("remote", { 0: "diff-6" }),
  ];
  const stands = () => [difficulty.candidateDifficultyScoreConfigs, debug.difficultCurve];

  // The second choice comes while the first is applied. Going back must still lead to the usual
  // curve, not to easy.
  choice.choose(easy);
  choice.choose(hard);
  expect(stands()).toEqual([hard, hard]);
  choice.choose();
  expect(stands()).toEqual([usual, undefined]);

  choice.choose(hard);
  // This curve isn't the testers' one, so the reaction clears theirs and keeps this as the one to
  // go back to.
  runInAction(() => {
    difficulty.candidateDifficultyScoreConfigs = remote;
  });
  expect(stands()).toEqual([remote, undefined]);
  choice.choose(easy);
  choice.choose();
  expect(stands()).toEqual([remote, undefined]);
});
