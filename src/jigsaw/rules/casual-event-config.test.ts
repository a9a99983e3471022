import { parse } from "valibot";
import { expect, test } from "vitest";
import { casualEventConfig, groupOf } from "./casual-event-config";

test.each([
  [[5, 15, 20], 0, 0, 5],
  [[5, 15, 20], 7, 5, 20],
  [[5, 15, 20], 39, 20, 40],
  [[5, 15, 20], 60, 60, 80],
  [[5, 15, 20], 1000, 1000, 1020],
  [[1, 4], 0, 0, 1],
  [[1, 4], 4, 1, 5],
  [[1, 4], 10, 9, 13],
  [[1, 4], 3996, 3993, 3997],
  [[1, 4], 3999, 3997, 4001],
  [[1, 1], 45, 45, 46],
])("in groups of %o, level %i is in the group from %i to %i", (levelStep, index, start, end) => {
  expect(groupOf({ levelStep }, index)).toEqual({ start, end });
});

test("a catalogue has to have levels, and everything else has defaults", () => {
  const levels = { candidates: ["jigsaw_1"] };
  expect(parse(casualEventConfig, levels)).toEqual({
    ...levels,
    name: "",
    levelStep: [5, 15, 20],
    needGroup: true,
  });
  expect(() => parse(casualEventConfig, { candidates: [] })).toThrow();
  expect(() => parse(casualEventConfig, { ...levels, level_step: [0] })).toThrow();
});
