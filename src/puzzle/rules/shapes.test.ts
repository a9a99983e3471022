/*
 * Pins down the text forms of cells and shapes and what the rules do with them: reading, wiping,
 * rotating, restyling and finding a family. A cell's text is count, type and extra, where missing
 * parts count as 0; a shape joins cells with commas and rows with bars. Most tests compare whole
 * texts, so a change in the printed form breaks them too.
 */
import { expect, test } from "vitest";
import { BlockData } from "./block-data";
import { CandidateData } from "./candidate-data";
import { candidatesConfigs, getOriginCandidate } from "./shape-catalogue";

test.each([
  ["0", 0, "block", 0],
  ["3", 3, "block", 0],
  ["1:2:4", 1, "block", 4],
  ["1:1", 1, "coin", 0],
  ["-1", -1, "block", 0],
])("cell %s", (text, count, type, extra) => {
  expect(BlockData.fromString(text)).toMatchObject({ count, type, extra });
});

// Half-written text must throw instead of turning into a cell: "1:" has a separator with nothing
// after it, and "1.5" isn't a whole number.
test.each(["", "a", "1:", "1.5", " 1", "1:0:", "NaN"])("cell %j is unreadable", (text) => {
  expect(() => BlockData.fromString(text)).toThrow(SyntaxError);
});

test("a wipe takes one off the count", () => {
  const texts = (text: string, wipes: number) => {
    let cell = BlockData.fromString(text);
    return Array.from({ length: wipes }, () => {
      cell = cell.wipeOnce();
      return `${cell}`;
    });
  };
  // The last wipe drops type and extra along with the count, so "1:1:7" becomes a plain "0".
  expect(texts("3:1:7", 3)).toEqual(["2:1:7", "1:1:7", "0"]);
  expect(texts("2:0:4", 1)).toEqual(["1:0:4"]);
});

// Four turns lead back to the start, which is why the fifth text equals the first.
test("a shape rotates clockwise", () => {
  const texts = ["1,1|1,0|1,0", "1,1,1|0,0,1", "0,1|0,1|1,1", "1,0,0|1,1,1", "1,1|1,0|1,0"];
  let shape = CandidateData.fromKey("11|10|10");
  for (const text of texts) {
    expect(`${shape}`).toBe(text);
    shape = shape.rotate();
  }
});

test.each([
  ["1", false],
  ["11|11", false],
  ["010|111|010", false],
  ["111|111|111", false],
  ["11", true],
  ["01|10", true],
  ["100|100|111", true],
])("shape %s can rotate: %s", (key, canRotate) => {
  expect(CandidateData.fromKey(key).canRotate).toBe(canRotate);
});

// Empty cells take the style as well: the 0 becomes "0:0:2", while the coin stays "2:1:5".
test("blocks take a new style, coins keep theirs", () => {
  const shape = CandidateData.fromString("1,1|0,2:1:5").changeBlockStyle(2);
  expect(`${shape}`).toBe("1:0:2,1:0:2|0:0:2,2:1:5");
  expect(shape.toSimpleString()).toBe("1,1|0,2");
  expect(`${shape.setAValueByIndex(2, BlockData.collection(1, 1))}`).toBe("1:0:2,1:0:2|1:1:1,2:1:5");
});

test.each(["", "1,1|1", "1,x", "1||1"])("shape %j is unreadable", (text) => {
  expect(() => CandidateData.fromString(text)).toThrow(SyntaxError);
});

// Two equal shapes would shrink the set but not the list, so comparing both numbers also catches
// duplicates.
test("the catalogue contains 46 different shapes", () => {
  const shapes = candidatesConfigs.flatMap(({ values }) => values.map(String));
  expect([shapes.length, new Set(shapes).size]).toEqual([46, 46]);
});

// The second piece is upright, yet its family starts with the flat "1,1". Six cells in a row
// belong to no family.
test.each([
  ["1:0:3,1:0:3|0:0:3,1:0:3", "0,1|1,1"],
  ["2:1:5|1", "1,1"],
  ["1,1,1,1,1,1", undefined],
])("the family of %s starts with %s", (text, origin) => {
  expect(getOriginCandidate(CandidateData.fromString(text))?.toString()).toBe(origin);
});
