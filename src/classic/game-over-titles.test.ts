import { expect, test } from "vitest";
import { seededRandom } from "../base/random";
import { getGameOverRandomTitle } from "./game-over-titles";

test("praise fits what the score is to this player, and never comes twice in a row", () => {
  const random = seededRandom(1);
  const titlesFor = (score: number, best: number) => {
    const titles = Array.from({ length: 50 }, () => getGameOverRandomTitle(random, score, best));
    expect(titles.some((title, index) => title === titles[index + 1])).toBe(best > 0 && score < best / 10);
    return [...new Set(titles)].sort();
  };
  expect(titlesFor(400, 5000)).toEqual(["NO SPACE LEFT"]);
  expect(titlesFor(600, 5000)).toEqual(["FABULOUS", "REMARKABLE", "WONDERFUL"]);
  expect(titlesFor(4900, 5000)).toEqual(["PHENOMENAL", "SPECTACULAR", "STELLAR"]);
  expect(titlesFor(160, 0)).toEqual(["FABULOUS", "REMARKABLE", "WONDERFUL"]);
});
