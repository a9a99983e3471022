import { strFromU8 } from "fflate";
import { expect, test } from "vitest";
import { makePack } from "../art/levels/packs.mjs";
import { makePack as makePlantPack } from "../art/plants/packs.mjs";
import activities from "../src/activity/activity-packs.json";
import { openPack } from "../src/downloads/open-pack";
import { asset } from "../src/jigsaw/asset-packs.json";
import { locales } from "../src/texts/locales";

test("the packs of levels are those that the game downloads", async () => {
  expect(asset.map(({ f, t }) => [f, t])).toEqual(
    Array.from({ length: 19 }, (_, index) => [51 + 50 * index, 100 + 50 * index]),
  );
  // npm run art updates the list when the pictures have changed.
  const { uuid, bytes } = makePack(51);
  expect(asset[0]).toEqual({ f: 51, t: 100, uuid, length: bytes.length });
  const names = Object.keys(await openPack(uuid, bytes));
  expect(names).toHaveLength(100);
  expect(names).toEqual(expect.arrayContaining(["level_51.png", "level_bg_51.png", "level_bg_100.png"]));
});

test("each activity has a pack with a plant in all its stages, named in every language", async () => {
  for (const [activity, pack] of Object.entries(activities)) {
    const { uuid, bytes } = makePlantPack(activity);
    expect(pack).toEqual({ id: uuid, length: bytes.length });
    const { "config.json": config, ...pictures } = await openPack(uuid, bytes);
    const { title, trans, stuffStates } = JSON.parse(strFromU8(config ?? new Uint8Array()));
    expect(Object.keys({ en: title, ...trans })).toEqual(expect.arrayContaining(locales));
    expect(stuffStates.map(({ path }: { path: string }) => path)).toEqual(Object.keys(pictures));
  }
});
