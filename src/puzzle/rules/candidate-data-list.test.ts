/*
 * Checks how a tray of three is filled: draws by weight, limits on equal and big pieces,
 * replacement of misfits, and the introduction of new shapes. The tests set weights with
 * `resetDifficulty` and then take many trays from one list, so its random state and its quota of
 * new shapes carry over from tray to tray. Weights are looked up by keys without commas, while
 * drawn shapes are compared by their text, which has them.
 */
import { expect, test } from "vitest";
import { seededRandom } from "../../base/random";
import { builtInLevels, getLevel } from "../difficulty/difficult-levels";
import { BlockData } from "./block-data";
import { type BoardCells, emptyBoard } from "./board-cells";
import { getMatched } from "./board-helper";
import type { CandidateData } from "./candidate-data";
import { CandidateDataList, type TrayRequest } from "./candidate-data-list";
import { CandidateShownChecker } from "./candidate-shown-checker";

/**
 * Without arguments the board is full.
 */
const boardWithHoles = (...holes: number[]): BoardCells =>
  emptyBoard.map((_, index) => new BlockData(holes.includes(index) ? 0 : 1));

const request: TrayRequest = { cells: emptyBoard, generated: [], maxBigCandidate: 1 };
const square = "1,1,1|1,1,1|1,1,1";
const conf = (level: string) => getLevel(builtInLevels, level).candidateConf;

const trays = (list: CandidateDataList, count: number, change: Partial<TrayRequest> = {}) =>
  Array.from({ length: count }, () => list.genRandomCandidateList({ ...request, ...change }));

const fitting = (tray: readonly CandidateData[], cells: BoardCells) =>
  tray.filter((shape) => getMatched(cells, shape, 1).length > 0);

test.each([
  ["the built-in weights", undefined, "1,1,0|0,1,1"],
  ["diff-5", "diff-5", "0,1|1,1"],
  ["diff-12", "diff-12", "1,1|1,0"],
  ["diff-14", "diff-14", "0,0,1|1,1,1"],
])("the middle of the draw line under %s", (_, level, shape) => {
  const list = new CandidateDataList(() => 0.5);
  if (level) list.resetDifficulty(conf(level));
  expect(`${list.genRandomCandidateData()}`).toBe(shape);
});

test("a level's weight applies to all rotations of a family, and only under the key of its first shape", () => {
  const list = new CandidateDataList(seededRandom(1));
  // A higher weight makes a shape rarer: the shares 0.2, 0.4 and 0.4 are 1/2 : 1 : 1. A weight of
  // 0.01 would make the vertical bar dominate, but its family is looked up as "111", whose 0 takes
  // both bars out.
  const weights = { "1": 2, "11": 1, "1|1|1": 0.01, "111": 0 };
  list.resetDifficulty(new Map(Object.entries(weights)));
  const draws = Array.from({ length: 10_000 }, () => `${list.genRandomCandidateData()}`);
  const share = (shape: string) => draws.filter((draw) => draw === shape).length / draws.length;
  expect(share("1")).toBeCloseTo(0.2, 1);
  expect(share("1,1")).toBeCloseTo(0.4, 1);
  expect(share("1|1")).toBeCloseTo(0.4, 1);
  expect(new Set(draws).size).toBe(3);
});

test("the same seed repeats the same pieces", () => {
  const deal = (random: number) => {
    const list = new CandidateDataList(seededRandom(random));
    // The seed 7 replaces the list's own random source, so the seeds 1 and 2 make no difference.
    list.resetDifficulty(conf("diff-14"), 7);
    return trays(list, 20).join();
  };
  expect(deal(1)).toBe(deal(2));
});

test("no tray contains three equal pieces, or more big ones than allowed", () => {
  const list = new CandidateDataList(seededRandom(3));
  // The low weight makes the square the more frequent draw, so both limits come into play. A
  // second square is refused, and so is a third single cell, which leaves one square and two
  // single cells.
  list.resetDifficulty(new Map(Object.entries({ "1": 1, "111|111|111": 0.2 })));
  for (const tray of [...trays(list, 100), ...trays(list, 100, { forceCanFill: true })]) {
    expect(new Set(tray.map(String)).size).toBe(2);
    expect(tray.filter((shape) => `${shape}` === square)).toHaveLength(1);
  }
});

test("replacement pieces also respect the limit of big ones", () => {
  // One 3×3 gap: a bar of five fits in neither direction, but the square does. Once a square is in
  // the tray, no shape of the level suits any more, and a misfit becomes a single cell.
  const cells = boardWithHoles(0, 1, 2, 10, 11, 12, 20, 21, 22);
  const list = new CandidateDataList(seededRandom(8));
  list.resetDifficulty(new Map(Object.entries({ "11111": 1, "111|111|111": 1 })));
  for (const change of [{ forceCanFill: true }, { randomFillLimit: 3 }])
    for (const tray of trays(list, 100, { ...change, cells }))
      expect(tray.filter((shape) => `${shape}` === square).length).toBeLessThanOrEqual(1);
});

// In the first row, the third 2×2 piece is refused 100 times before the single cell is dealt. That
// fallback skips the limits, so three single cells are possible, and on a full board it is dealt
// although it fits nowhere.
test.each([
  ["a level with one shape", { "11|11": 1 }, {}, ["1", "1,1|1,1", "1,1|1,1"]],
  ["a level with only big pieces", { "111|111|111": 1 }, {}, ["1", "1", square]],
  ["no big piece allowed", { "111|111|111": 1 }, { maxBigCandidate: 0 }, ["1", "1", "1"]],
  ["a level without shapes", {}, {}, ["1", "1", "1"]],
  ["a full board", { "11|11": 1 }, { cells: boardWithHoles(), randomFillLimit: 3 }, ["1", "1", "1"]],
])("filling the tray ends with %s", (_, weights, change, shapes) => {
  const list = new CandidateDataList(seededRandom(4));
  list.resetDifficulty(new Map(Object.entries(weights)));
  // Sorted, because a tray with replaced pieces is shuffled.
  expect(trays(list, 1, change)[0]?.map(String).sort()).toEqual(shapes);
});

test("if no shape of the level fits, a single cell is dealt", () => {
  const list = new CandidateDataList(seededRandom(5));
  list.resetDifficulty(new Map(Object.entries({ "111": 1, "11111": 1 })));
  for (const tray of trays(list, 50, { cells: boardWithHoles(0, 99) })) {
    // All three draws are misfits, but one fitting piece is enough here, so only the first misfit
    // is replaced.
    expect(tray.filter((shape) => `${shape}` === "1")).toHaveLength(1);
  }
});

test.each([
  ["one piece fits", {}, 1],
  ["two fit after a refresh", { forceCanFill: true }, 2],
  ["as many fit as the limit says", { randomFillLimit: 3 }, 3],
])("on a crowded board %s", (_, change, count) => {
  const cells = boardWithHoles(0, 1, 10, 11, 55, 56, 57);
  const list = new CandidateDataList(seededRandom(6));
  list.resetDifficulty(conf("diff-14"));
  for (const tray of trays(list, 300, { ...change, cells })) {
    // With a limit, a misfit stays if a rotation of it would fit: "1|1|1" fits nowhere here, but
    // "1,1,1" fits at 55 to 57. The stricter count without turns therefore leaves that case out.
    const withTurns = tray.filter((shape) => fitting(shape.orientations(), cells).length > 0);
    expect(withTurns.length).toBeGreaterThanOrEqual(count);
    if (!("randomFillLimit" in change)) expect(fitting(tray, cells).length).toBeGreaterThanOrEqual(count);
  }
});

test("after a change of level, two trays introduce a shape that is new to the player", () => {
  const history = ["1", "1,1", "1,1,1", "1,1,1,1", "1,1,1,1,1", "1,1|1,1", square, "1,1|1,0"];
  const checker = new CandidateShownChecker(history, () => {});
  const list = new CandidateDataList(seededRandom(7));
  // The weight of 1e9 keeps the new shape out of ordinary draws, so it can only come from the
  // quota.
  list.resetDifficulty(new Map(Object.entries({ "1": 0.001, "11": 0.001, "100|100|111": 1e9 })));
  const news = () => trays(list, 5).map((tray) => tray.filter((shape) => !checker.hasShown(shape)).length);
  expect(news()).toEqual([0, 0, 0, 0, 0]);
  // Nothing marks the shape as shown, so it stays new to the checker. The zeros after two trays
  // come from the used-up quota of 2.
  list.checkAndResetNewCandidates(checker);
  expect(news()).toEqual([1, 1, 0, 0, 0]);
});

test("a shape that was shown also counts for its rotations", () => {
  let saved: readonly string[] = [];
  const checker = new CandidateShownChecker(["1,1"], (history) => {
    saved = history;
  });
  const list = new CandidateDataList(() => 0.5);
  const zigzag = list.genRandomCandidateData();
  expect(checker.hasShown(zigzag)).toBe(false);
  // The first call saves the shape without its style. The second finds it through its rotations
  // and saves nothing, so the history grows by one entry.
  checker.markShown(zigzag.changeBlockStyle(3));
  checker.markShown(zigzag.rotate());
  expect(saved).toEqual(["1,1", "1,1,0|0,1,1"]);
  expect(checker.hasShown(zigzag.rotate())).toBe(true);
});
