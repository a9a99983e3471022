import { parse } from "valibot";
import { levelConfig } from "./level-config";

/** The level of the lesson: a head with two ears, in four pieces. */
export const blockJigsawGuideConfig = parse(levelConfig, {
  id: 1,
  maskPath: "level_177",
  shape: { r: 10, c: 10, d: "/8eAwAAAIBgGAYB/8A==" },
  candidates: [
    { id: 0, shape: { r: 4, c: 5, d: "57/w" }, tr: 1, tl: 0 },
    { id: 1, shape: { r: 4, c: 5, d: "O//w" }, tr: 1, tl: 5 },
    { id: 2, shape: { r: 4, c: 4, d: "//8=" }, tr: 5, tl: 1 },
    { id: 3, shape: { r: 4, c: 4, d: "//8=" }, tr: 5, tl: 5 },
  ],
});
