/*
 * Pins the shape picked at the middle of the line, for the catalogue's own difficulties and for
 * three custom sets.
 */
import { expect, test } from "vitest";
import { DrawLine } from "./draw-line";
import { candidatesConfigs } from "./shape-catalogue";

test("x", () => {
  expect(`${new DrawLine(candidatesConfigs).draw(() => 0.5)}`).toBe("1,1,0|0,1,1");
  // Keeps the catalogue's order, whatever the order of the keys, and drops families without a
  // difficulty. Each shape is 1 / difficulty long, so 20 gives 0.05 and 50 gives 0.02.
  const l = (o: Record<string, number>) =>
    new DrawLine(candidatesConfigs.flatMap((f) => (o[f.key] ? [{ ...f, difficulty: o[f.key] ?? 0 }] : [])));
  expect(
    `${l({ "1": 12.5, "11": 20, "111": 20, "1111": 20, "11111": 25, "11|11": 10, "01|11": 33.3, "11|10|10": 100, "10|10|11": 100, "100|100|111": 33.3, "111|111|111": 8.3 }).draw(() => 0.5)}`,
  ).toBe("0,1|1,1");
  expect(
    `${l({ "1": 50, "11": 20, "111": 20, "1111": 20, "11111": 25, "11|11": 25, "01|11": 33.3, "11|10|10": 70, "10|10|11": 70, "100|100|111": 30, "111|111|111": 15 }).draw(() => 0.5)}`,
  ).toBe("1,1|1,0");
  expect(
    `${l({ "1": 100, "11": 50, "111": 40, "1111": 30, "11111": 20, "11|11": 20, "01|11": 33.3, "11|10|10": 80, "10|10|11": 80, "100|100|111": 25, "111|111|111": 6 }).draw(() => 0.5)}`,
  ).toBe("0,0,1|1,1,1");
});
