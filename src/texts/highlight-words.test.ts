import { expect, test } from "vitest";
import { highlightWords } from "./highlight-words";

test("tokens give way to highlighted words", () => {
  expect(highlightWords("%block% into a\n%line%!", { block: "Block", line: "Line" })).toEqual([
    { text: "Block", token: "block" },
    { text: " into a\n" },
    { text: "Line", token: "line" },
    { text: "!" },
  ]);
});
