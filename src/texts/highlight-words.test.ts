/*
 * Checks how a text is split at its tokens, and how its line breaks are taken out.
 */
import { expect, test } from "vitest";
import { highlightWords, onOneLine } from "./highlight-words";

test("tokens are replaced by highlighted words", () => {
  expect(highlightWords("%block% into a\n%line%!", { block: "Block", line: "Line" })).toEqual([
    { text: "Block", token: "block" },
    { text: " into a\n" },
    { text: "Line", token: "line" },
    { text: "!" },
  ]);
});

test("lines are joined without merging words or splitting them", () => {
  // The second text has a space before its break already, which must not be doubled.
  expect(["en una\n%line%", "en una \n%line%", "%line%\nに配置"].map(onOneLine)).toEqual([
    "en una %line%",
    "en una %line%",
    "%line%に配置",
  ]);
});
