import { expect, test } from "vitest";
import { greyscaleAdjustMatrix } from "./greyscale";

test("the matrix goes from no change to grey by luminance", () => {
  expect(greyscaleAdjustMatrix(0)).toEqual([1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0]);
  const grey = [0.2126, 0.7152, 0.0722, 0, 0];
  expect(greyscaleAdjustMatrix(1)).toEqual([...grey, ...grey, ...grey, 0, 0, 0, 1, 0]);
});
