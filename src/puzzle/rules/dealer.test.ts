/*
 * Checks through real dealers that trays follow their seeds and that the analysis of the board
 * picks the level. The random source is seeded the same way throughout, so trays can be compared.
 */
import { expect, test } from "vitest";
import { seededRandom } from "../../base/random";
import { curve } from "../difficulty/difficult-curves";
import { DynamicDifficultyConfig } from "../difficulty/dynamic-difficulty-config";
import { BlockData } from "./block-data";
import { emptyBoard } from "./board-cells";
import { Dealer, type DealSettings } from "./dealer";

/**
 * The two seeds differ so that a test can tell which one was used.
 */
const settings: DealSettings = {
  curveBy: "round",
  curve: { ...curve("test", { 1: "diff-12", 2: "diff-14" }), firstSeed: 5, seed: 6 },
  dynamicDifficulty: DynamicDifficultyConfig.fallback,
  maxBigCandidate: 1,
};
const dynamicDifficulty = { ...DynamicDifficultyConfig.fallback, dynamicBlockOn: true };

const deals = (change: Partial<DealSettings>, rounds: readonly number[]) => {
  // One dealer serves all the rounds, so its sequence carries over from tray to tray.
  const dealer = new Dealer({ ...settings, ...change }, seededRandom(1));
  return rounds.map((round) => `${dealer.deal({ cells: emptyBoard, round, step: 0 }).shapes}`);
};

test("a level's seed restarts its sequence, but not while the level stays the same", () => {
  // Round 2 changes the level, so going back to round 1 reseeds and repeats the first tray.
  const [first, second, , again] = deals({}, [1, 1, 2, 1]);
  expect(second).not.toBe(first);
  expect(again).toBe(first);
});

test("the first endless game has a sequence of its own", () => {
  const first = deals({ isFirstEndlessGame: true }, [1, 1]);
  expect(first).not.toEqual(deals({}, [1, 1]));
  expect(first).toEqual(deals({ curve: { ...settings.curve, seed: 5 } }, [1, 1]));
});

test("if the dealer analyses the board, a nearly empty one has its own level", () => {
  const dealer = new Dealer({ ...settings, dynamicDifficulty }, seededRandom(1));
  // Fills the leftmost columns of all ten rows: 1, 4 and 7 give 10, 40 and 70 filled cells.
  const deal = (filled: number) =>
    dealer.deal({
      cells: emptyBoard.map((_, index) => new BlockData(index % 10 < filled ? 1 : 0)),
      round: 1,
      step: 3,
    });
  expect(deal(1)).toMatchObject({ level: { name: "starting-1" }, generated: { strategy: "big" } });
  expect(deal(4)).toMatchObject({ level: { name: "diff-12" }, generated: { strategy: "random" } });
  const looked = deal(7);
  expect(looked.generated?.candidates.length).toBeGreaterThan(1);
  // The generated pieces may stand in any slot, as their order isn't compared.
  expect(looked.shapes).toEqual(expect.arrayContaining([...(looked.generated?.candidates ?? [])]));
  expect(looked.shapes).toHaveLength(3);
  expect(dealer.stageAmount).toBeGreaterThan(0);
});
