/*
 * Checks how scores turn into cups and cups into levels, at the edges of both tables.
 */
import { expect, test } from "vitest";
import { LevelInfo } from "./level-info";

test.each([
  [9, 0],
  [10, 1],
  [99, 1],
  [100, 2],
  [7499, 20],
  [7500, 21],
  [249_999, 39],
  [10_000_000, 40],
])("a score of %i earns %i cups", (score, cups) => {
  expect(LevelInfo.getCupsFromScore(score)).toBe(cups);
});

// Level 14 starts at 620 cups and level 15 at 800, so 700 cups are 80 of 180 further.
test.each([
  [0, 0, "Lv 0", "Lv0"],
  [1, 0.5, "Lv 0", "Lv0"],
  [40, 2, "Lv 2", "Lv2"],
  [700, 14 + 80 / 180, "Lv 14", "Lv14"],
  [115_000, 59.5, "Lv 59", "Lv50"],
  [200_000, 60, "Lv 60", "Lv50"],
])("%i cups make level %f", (cups, doubleLevel, name, badge) => {
  const levelImage = `assets/images/level/small_normal/${badge}.webp`;
  expect(new LevelInfo({ cups })).toMatchObject({ doubleLevel, name, levelImage });
});

test("games add their cups, whatever level was stored with them", () => {
  let info = new LevelInfo({ doubleLevel: 3, cups: 500 });
  for (const score of [12_000, 899, 3650]) {
    info = info.getLevelInfoByAddCups(LevelInfo.getCupsFromScore(score));
  }
  // The games earn 23, 8 and 17 cups, which makes 548: 8 of the 80 cups between levels 13 and 14.
  expect([info.cups, info.doubleLevel]).toEqual([548, 13 + 8 / 80]);
});
