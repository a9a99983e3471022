/*
 * Checks that a saved game survives the trip through JSON and the schema, that absent counters get
 * defaults, and that damaged values make parsing throw.
 */
import { parse } from "valibot";
import { expect, test } from "vitest";
import { BlockData } from "./block-data";
import { emptyBoard } from "./board-cells";
import { currentGame, emptyGame, type GameData } from "./game-data";

/**
 * Goes through real JSON text because cells are objects in memory but strings in a saved game.
 */
const stored = (game: GameData): Record<string, unknown> => JSON.parse(JSON.stringify(game));

test("a game is the same after being stored and loaded", () => {
  const board = emptyBoard.with(7, BlockData.fromString("1:0:3")).with(8, BlockData.collection(5, 2));
  const game: GameData = {
    ...emptyGame,
    currentBoardData: board,
    score: 273,
    currentCandidateList: ["1-1:0:2,1:0:2", "0-1"],
    puzzleStageAmount: 13,
  };
  expect(stored(game).currentBoardData).toEqual(expect.arrayContaining(["0", "1:0:3", "2:1:5"]));
  expect(parse(currentGame.schema, stored(game))).toEqual(game);
});

test("the counters and the tray may be missing", () => {
  const { id, difficulty, baseBoardData, currentBoardData } = stored(emptyGame);
  // Null and absent fields both fall back to defaults, which equal the values in emptyGame.
  const oldest = { id, difficulty, baseBoardData, currentBoardData, step: null, wipeBoardData: null };
  expect(parse(currentGame.schema, oldest)).toEqual(emptyGame);
});

// Each change hits an otherwise valid game, so it alone causes the error. A board needs exactly
// 100 cells, and 1e21 is above the limit of 1e9.
test.each([
  ["an unreadable cell", { currentBoardData: [...Array(99).fill("0"), "x"] }],
  ["99 cells", { currentBoardData: Array(99).fill("0") }],
  ["no cells", { currentBoardData: [] }],
  ["an unreadable cell in its first board", { baseBoardData: [...Array(99).fill("0"), ""] }],
  ["no difficulty", { difficulty: undefined }],
  ["a number as its id", { id: 0 }],
  ["half a point", { score: 0.5 }],
  ["a score that no game reaches", { score: 1e21 }],
  ["a negative score", { score: -1 }],
])("a game with %s is damaged", (_, damage) => {
  expect(() => parse(currentGame.schema, { ...stored(emptyGame), ...damage })).toThrow();
});
