import { expect, test } from "vitest";
import { seededRandom } from "../base/random";
import { getGameOverRandomTitle } from "./game-over-titles";

test("the title is one of eight words, and never the same twice in a row", () => {
  const random = seededRandom(1);
  const titles = Array.from({ length: 100 }, () => getGameOverRandomTitle(random));
  expect(new Set(titles).size).toBe(8);
  expect(titles.some((title, index) => title === titles[index + 1])).toBe(false);
});
