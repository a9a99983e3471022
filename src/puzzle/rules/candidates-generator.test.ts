/*
 * Checks which pieces the generator proposes for a board, and how the counter moves between
 * stages. Crowded boards go through `genCandidates`, and `solve` plays the result piece by piece,
 * so a puzzle is judged by what it does to the board and not by its shapes. The counter is tested
 * without a generator: the tests restore an amount, report strategies with `forward`, and read the
 * stage or the total.
 */
import { expect, test } from "vitest";
import { boardOf } from "../../../tests/support/board-of";
import { seededRandom } from "../../base/random";
import { DynamicDifficultyConfig } from "../difficulty/dynamic-difficulty-config";
import { BlockData } from "./block-data";
import { type BoardCells, emptyBoard } from "./board-cells";
import { boardAfterDrop, getMatched } from "./board-helper";
import { CandidateData } from "./candidate-data";
import { CandidatesGenerator, type GeneratorResult } from "./candidates-generator";
import { GeneratorPuzzleCounter } from "./generator-puzzle-counter";
import { MatchedData } from "./matched-data";
import { WipedData } from "./wiped-data";

const config = (intentSeq: number[][]) => ({
  ...DynamicDifficultyConfig.fallback,
  middleBoardN: 20,
  intentSeq,
});
const square = CandidateData.fromKey("111|111|111");
/**
 * In the tests below, −1 leads to pieces that work together, and 1 to pieces that wipe at once.
 */
const puzzles = config([[-1]]);
const wipes = config([[1]]);

const crowdedBoards = (count: number): BoardCells[] => {
  const random = seededRandom(11);
  return Array.from({ length: count }, () => {
    const cells = emptyBoard.map(() => new BlockData(random() < 0.55 ? 1 : 0));
    // Full lines are wiped first, so any wipe found later is due to a placed piece.
    return boardAfterDrop(cells, WipedData.create(cells));
  });
};

/** Places the pieces of a result where it says, one after another. */
function solve(board: BoardCells, { candidates, positions }: GeneratorResult) {
  let cells = board;
  return candidates.map((shape, index) => {
    // Positions count from 1: "4-6" is row 3, column 5.
    const [row = 0, col = 0] = positions[index]?.split("-").map((line) => Number(line) - 1) ?? [];
    // The limit of 100 covers every cell; the default would stop after two positions and miss
    // later ones.
    const fits = getMatched(cells, shape, 100).some((found) => found.row === row && found.col === col);
    const matched = new MatchedData(shape, row, col, fits);
    const wiped = WipedData.create(cells, matched);
    cells = boardAfterDrop(cells, wiped, matched);
    // `fits` refers to the board as the earlier pieces left it, `fitted` to the board at the
    // start. A piece that has only the first needs the room that the others made.
    return { fits, wipes: wiped.willWipe, fitted: getMatched(board, shape, 1).length > 0 };
  });
}

test("the pieces of a puzzle achieve together what none does alone", () => {
  const generator = new CandidatesGenerator(seededRandom(12));
  const seen = new Map<string, unknown>();
  for (const cells of crowdedBoards(400)) {
    const result = generator.genCandidates({ cells, step: 1 }, puzzles);
    const moves = solve(cells, result);
    const [first, second, third] = moves;
    if (result.strategy === "combine") {
      expect([first, second]).toMatchObject([
        { fits: true, wipes: false },
        { fits: true, wipes: true },
      ]);
      expect(third).toMatchObject({ fits: true, fitted: false });
    } else if (result.strategy === "combine-place") {
      expect(moves).toMatchObject([
        { fits: true, wipes: false },
        { fits: true, wipes: true },
        { fits: true },
      ]);
    } else if (result.strategy === "combine-single") {
      expect(moves).toMatchObject([
        { fits: true, wipes: true },
        { fits: true, wipes: true, fitted: false },
      ]);
    }
    seen.set(result.strategy, moves);
  }
  // Without this check, the test would also pass if a strategy never occurred and its expectations
  // never ran.
  expect([...seen.keys()]).toEqual(expect.arrayContaining(["combine", "combine-place", "combine-single"]));
});

test("a wipe stage deals pieces that wipe at once, and a paid refresh does so in any stage", () => {
  const generator = new CandidatesGenerator(seededRandom(13));
  for (const cells of crowdedBoards(50)) {
    for (const [request, stage] of [
      [{}, wipes],
      [{ forceCanFill: true }, puzzles],
    ] as const) {
      // The second pair asks for a puzzle stage, so wiping pieces there show that the paid refresh
      // overrides the stage.
      const { strategy, candidates } = generator.genCandidates({ cells, step: 1, ...request }, stage);
      const wipesSomewhere = (shape: CandidateData) =>
        getMatched(cells, shape, 100).some(
          ({ row, col }) => WipedData.create(cells, new MatchedData(shape, row, col, true)).willWipe,
        );
      // If no pieces are proposed, the strategy has to be "random", and the next check holds for
      // the empty list.
      expect(strategy).toBe(candidates.length > 0 ? "wipe" : "random");
      expect(candidates.every(wipesSomewhere)).toBe(true);
    }
  }
});

test("with a 3×3 square in the holder slot, the third piece is a different one", () => {
  // Once the second-to-last row is wiped, there is room for a square and for a long bar.
  const cells = boardOf(
    "#.#.#.#.#.",
    ".#.#.#.#.#",
    "#.#.#.#.#.",
    ".#.#.#.#.#",
    "#.#.#.#.#.",
    ".#.#.#.#.#",
    "#.#.#.#.#.",
    "#####...#.",
    "....######",
    "#####...#.",
  );
  // The second-to-last row lacks four cells, which two pieces can fill, such as "1" and "111".
  // Both calls use the seed 14, so only the holder piece differs.
  const thirds = (holderPiece?: CandidateData) => {
    const generator = new CandidatesGenerator(seededRandom(14));
    generator.resetCandidatesPool(["1", "11", "111", "11111", "111|111|111"]);
    const results = Array.from({ length: 50 }, () =>
      generator.genCandidates({ cells, step: 1, holderPiece }, puzzles),
    );
    expect(results.every(({ strategy }) => strategy === "combine")).toBe(true);
    return new Set(results.map(({ candidates }) => `${candidates[2]}`));
  };
  // The square has to turn up without a holder piece, or its absence in the next check would prove
  // nothing.
  expect(thirds().has(`${square}`)).toBe(true);
  expect(thirds(square).has(`${square}`)).toBe(false);
});

// With the fallback settings, 19 filled cells still give "big", while 20 and 49 give "random". In
// none of these cases are pieces proposed.
test.each([
  ["an empty board", 0, "big"],
  ["a board with one cell too few for random pieces", 19, "big"],
  ["a board with just enough cells for random pieces", 20, "random"],
  ["a board with one cell too few to analyse", 49, "random"],
])("the generator doesn't analyse %s", (_, filled, strategy) => {
  const generator = new CandidatesGenerator(() => 0);
  const cells = emptyBoard.map((_, index) => new BlockData(index < filled ? 1 : 0));
  const result = generator.genCandidates({ cells, step: 1 }, DynamicDifficultyConfig.fallback);
  expect(result).toMatchObject({ strategy, filledCount: filled, candidates: [] });
});

test("the stages follow their sequence, and come sooner after a good puzzle", () => {
  const counter = new GeneratorPuzzleCounter();
  counter.restoreFromCache(0, 1);
  const stages = Array.from({ length: 10 }, () => {
    const stage = counter.stageIn();
    // Each tray reports its own stage as its strategy. The stage is read before this call, which
    // moves the amount.
    counter.forward(stage);
    return stage;
  });
  const [c, w] = ["combine", "wipe"];
  expect(stages).toEqual([c, c, w, w, c, c, c, w, w, c]);

  counter.restoreFromCache(0, 1);
  // The running totals rise by 3, 3, 0, 5 and 0, so "combine-wipe" and "random" leave the amount
  // as it is, and "combine-single" advances it furthest.
  const amounts = ["combine-random", "combine-place", "combine-wipe", "combine-single", "random"] as const;
  expect(
    amounts.map((strategy) => {
      counter.forward(strategy);
      return counter.stageAmount;
    }),
  ).toEqual([3, 6, 6, 11, 11]);
});

test("trays dealt before the first drop don't advance the stages", () => {
  const counter = new GeneratorPuzzleCounter();
  counter.restoreFromCache(0, 0);
  // The tray at step 0 comes before any drop and doesn't count, so the total of 20 comes from the
  // trays at steps 3 and 6.
  for (const step of [0, 3, 6]) {
    counter.checkPuzzleCount(step);
    counter.forward("wipe");
  }
  expect(counter.stageAmount).toBe(20);
});
