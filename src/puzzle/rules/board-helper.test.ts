/*
 * Checks where a dragged piece lands, where shapes fit, and what a drop wipes, on boards made by
 * replacing chosen cells of the empty one. A wipe test follows the order of a real drop: a matched
 * piece, then `WipedData.create`, then `boardAfterDrop`. Boards aren't changed in place, so all
 * tests can share `emptyBoard`.
 */
import { expect, test } from "vitest";
import { BlockData } from "./block-data";
import { emptyBoard } from "./board-cells";
import { boardAfterDrop, canMatch, getMatched, getMatchedData } from "./board-helper";
import { CandidateData } from "./candidate-data";
import { MatchedData } from "./matched-data";
import { WipedData } from "./wiped-data";

const shape = (key: string) => CandidateData.fromKey(key);
const boardWith = (text: string, isChosen: (row: number, col: number) => boolean) =>
  emptyBoard.map((cell, index) =>
    isChosen(Math.floor(index / 10), index % 10) ? BlockData.fromString(text) : cell,
  );

/**
 * `getMatchedData` adds 1 to the cell width it gets, so the tests pass 35.
 */
const pitch = 36;
// At 7.4 a piece of three columns snaps to column 7 and ends exactly at the edge, 7 + 3 = 10. At
// 7.5 it snaps to 8, and 8 + 3 = 11 is off the board.
test.each([
  ["half a pitch above", "11", 0, -0.5, undefined],
  ["less than half a pitch above", "11", 0, -0.49, [0, 0]],
  ["half a pitch below", "11", 0.2, 2.5, [3, 0]],
  ["at the last columns", "111|111|111", 7.4, 0, [0, 7]],
  ["beyond the last columns", "111|111|111", 7.5, 0, undefined],
])("a piece dropped %s", (_, key, x, y, cell) => {
  const matched = getMatchedData(emptyBoard, shape(key), { x: x * pitch, y: y * pitch }, pitch - 1);
  expect(matched.fits).toBe(cell !== undefined);
  // `===` accepts −0 for 0, which `toBe` on the numbers would reject. Off the board, 10 never
  // equals undefined, so both sides are false.
  expect(matched.row === cell?.[0] && matched.col === cell[1]).toBe(matched.fits);
});

test("a piece's empty cells never block, but a lesson's closed cells do", () => {
  const board = boardWith("-1", (row, col) => row === 0 && col === 0);
  expect(canMatch(board, shape("01|11"), { row: 0, col: 0 })).toBe(true);
  expect(canMatch(board, shape("11|01"), { row: 0, col: 0 })).toBe(false);
});

test("the list of fitting positions stops at two", () => {
  expect(getMatched(emptyBoard, shape("1"))).toEqual([
    { row: 0, col: 0 },
    { row: 0, col: 1 },
  ]);
  expect(getMatched(emptyBoard, shape("1"), 1)).toHaveLength(1);
  const oneGap = boardWith("1", (row, col) => row !== 9 || col < 5);
  expect(getMatched(oneGap, shape("11111"))).toEqual([{ row: 9, col: 5 }]);
});

test("a drop that completes a row and a column wipes both, and each cell once", () => {
  // Row 3 and column 5 without their crossing: 9 + 9 = 18 cells that need two wipes. They stay
  // filled with a count of 1, while the dropped cell at index 35 had a count of 1 and is gone.
  const board = boardWith("2", (row, col) => (row === 3) !== (col === 5));
  const matched = new MatchedData(shape("1"), 3, 5, true);
  const wiped = WipedData.create(board, matched);
  expect([...wiped.rows, ...wiped.cols]).toEqual([3, 5]);
  expect(wiped.calculateScore(2)).toBe(60);
  const after = boardAfterDrop(board, wiped, matched);
  expect(after.filter((cell) => cell.isFilled)).toHaveLength(18);
  expect(after[35]).toBe(BlockData.empty);
});

test("a piece that doesn't fit completes nothing, and a line with a closed cell is never full", () => {
  const board = boardWith("1", (row, col) => row === 3 && col > 0);
  expect(WipedData.create(board, new MatchedData(shape("1"), 3, 0, false)).willWipe).toBe(false);
  const closed = board.map((cell, index) => (index === 30 ? new BlockData(-1) : cell));
  expect(WipedData.create(closed).willWipe).toBe(false);
});

test.each([
  [0, 0],
  [1, 10],
  [2, 30],
  [3, 60],
  [4, 120],
  [5, 200],
  [6, 300],
  [7, 300],
])("%i lines are worth %i", (lines, score) => {
  const wiped = new WipedData(new Set(Array.from({ length: lines }, (_, row) => row)), new Set());
  expect(wiped.calculateScore(1)).toBe(score);
  expect(wiped.calculateScore(0)).toBe(0);
});
