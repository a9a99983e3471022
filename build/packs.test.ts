import { unzipSync } from "fflate";
import { expect, test } from "vitest";
import { makePack } from "../art/levels/packs.mjs";
import { asset } from "../src/jigsaw/asset-packs.json";

test("the packs are those that the game asks for", () => {
  expect(asset.map(({ f, t }) => [f, t])).toEqual(
    Array.from({ length: 19 }, (_, index) => [51 + 50 * index, 100 + 50 * index]),
  );
  // npm run art lists them anew when their pictures have changed.
  const { uuid, bytes } = makePack([51, 100]);
  expect(asset[0]).toEqual({ f: 51, t: 100, uuid, length: bytes.length });
  const names = Object.keys(unzipSync(bytes));
  expect(names).toHaveLength(100);
  expect(names).toEqual(expect.arrayContaining(["level_51.png", "level_bg_51.png", "level_bg_100.png"]));
});
