import { expect, test } from "vitest";
import { readNickname, shortened } from "./nickname";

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

test("the twenty-first character is refused, and none is cut in half", () => {
  expect(shortened("🎉".repeat(21))).toBe("🎉".repeat(20));
});
