/*
 * Checks how items are put on pieces and how a wiping drop collects them.
 */
import { expect, test } from "vitest";
import { boardOf } from "../../../tests/support/board-of";
import { seededRandom } from "../../base/random";
import { BlockData } from "./block-data";
import { CandidateData } from "./candidate-data";
import { collectedItems, withItems } from "./items";
import { MatchedData } from "./matched-data";
import { WipedData } from "./wiped-data";

test("each item gets a cell of its own on a piece, until all cells are taken", () => {
  // Three cells can't hold four items, so 10 is left out.
  const piece = withItems(CandidateData.fromString("1,0|1,1"), [7, 8, 9, 10], seededRandom(1));
  expect(
    piece.cells
      .filter(({ type }) => type === "coin")
      .map(({ extra }) => extra)
      .sort(),
  ).toEqual([7, 8, 9]);
  expect(piece.toSimpleString()).toBe("1,0|1,1");
});

test("a drop collects each wiped item once, from the board and from the piece", () => {
  // Row 0 lacks only columns 8 and 9, which the piece fills. The item at index 3 has count 1 and
  // is collected; the one at index 4 has count 2, so this wipe doesn't collect it.
  const before = boardOf("########..")
    .with(3, BlockData.collection(2, 1))
    .with(4, BlockData.collection(2, 2));
  const matched = new MatchedData(CandidateData.fromString("1:1:5,1"), 0, 8, true);
  const wiped = WipedData.create(before, matched);
  expect(collectedItems({ before, matched, wiped })).toEqual([
    { id: 2, index: 3 },
    { id: 5, index: 8 },
  ]);
});
