import { expect, test } from "vitest";
import { fromJSONAtlasAsMap } from "./texture-atlas";

test("a sheet's pictures are found by their names without extension, and the last of equal names wins", () => {
  const names = ["DE.png", "a.b.png", "plain", "DE.webp"];
  const frames = names.map((name, x) => [name, { frame: { x, y: 0, w: 39, h: 30 } }] as const);
  const sprites = fromJSONAtlasAsMap({ frames: Object.fromEntries(frames) });
  expect([...sprites].map(([name, { x }]) => [name, x])).toEqual([
    ["DE", 3],
    ["a.b", 1],
    ["plain", 2],
  ]);
});
