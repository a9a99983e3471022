import { expect, test } from "vitest";
import { readNickname, surplusBefore } from "./nickname";

test.each([
  ["  Ada  L. ", "Ada  L."],
  ["O'Neil-Smith_7 & Co <3", "O'Neil-Smith_7 & Co"],
  ["नमस्ते 🎉", "नमस्ते 🎉"],
  ["   ", undefined],
  ["two\twords", undefined],
  ...[...'$#@!%^*=+,;~`:"?{}|[]()\\/\u007f'].map((sign) => [`a${sign}b`, undefined]),
])("%j is called %j", (typed, name) => {
  expect(readNickname(typed ?? "")).toBe(name);
});

test("a character beyond the limit is removed where it was typed, and none is cut in half", () => {
  const full = "🎉".repeat(19);
  expect([surplusBefore(3, `Ada${full}`), surplusBefore(40, `${full}🎉`)]).toEqual([2, 0]);
  expect(readNickname(`${full}🎉🎉`)).toBe(`${full}🎉`);
});
