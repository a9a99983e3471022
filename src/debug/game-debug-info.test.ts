/*
 * Checks the line of text that describes a deal, first without one and then with real deals on
 * nearly full boards. The boards are chosen so that the dealer must replace its pieces in one case
 * and needn't in the other. A fixed seed makes the deals repeatable.
 */
import { expect, test } from "vitest";
import { seededRandom } from "../base/random";
import { DynamicDifficultyConfig } from "../puzzle/difficulty/dynamic-difficulty-config";
import { BlockData } from "../puzzle/rules/block-data";
import { type BoardCells, emptyBoard } from "../puzzle/rules/board-cells";
import { Dealer } from "../puzzle/rules/dealer";
import { dealingText } from "./game-debug-info";

/**
 * Fills every cell but the given ones.
 */
const boardWithHoles = (...holes: number[]): BoardCells =>
  emptyBoard.map((_, index) => new BlockData(holes.includes(index) ? 0 : 1));
/**
 * A level with a single candidate, so the dealer has no other piece to draw from it.
 */
const lines = { name: "lines", candidateConf: new Map([["111", 1]]) };

/** The text that testers read after a refill. */
function readAfterDeal(cells: BoardCells, dynamicBlockOn: boolean): string {
  const dealer = new Dealer(
    {
      curve: { name: "test", config: [[0, lines]] },
      curveBy: "round",
      dynamicDifficulty: { ...DynamicDifficultyConfig.fallback, dynamicBlockOn },
      maxBigCandidate: 1,
      randomFillLimit: 3,
    },
    seededRandom(1),
  );
  return dealingText({ step: 9, deal: dealer.deal({ cells, round: 1, step: 9 }) });
}

test("testers see how the tray was dealt, with dashes for what is unknown or doesn't apply", () => {
  expect(dealingText({ step: 9, deal: undefined })).toBe(
    "step:9 diff:-- · blocks:-- · position:-- · filled:0 strategy:-- · random:--",
  );
  // No two of these holes touch, so a line of three fits nowhere. Each of the three pieces is
  // replaced by a single cell, which gives three entries.
  expect(readAfterDeal(boardWithHoles(0, 55, 99), false)).toMatch(
    /^step:9 diff:lines · blocks:-- · position:-- · filled:0 strategy:-- · random:(1[,|]1[,|]1->1#?){3}$/,
  );
  // Both gaps hold a line of three, so nothing is replaced. Six of the 100 cells are holes, hence
  // 94.
  expect(readAfterDeal(boardWithHoles(0, 1, 2, 50, 51, 52), true)).toMatch(
    / · blocks:1.* · filled:94 strategy:\w+ · random:--$/,
  );
});
