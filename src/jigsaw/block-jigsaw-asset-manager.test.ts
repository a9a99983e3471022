import { expect, onTestFinished, test, vi } from "vitest";
import type { Pack, PackStore } from "../downloads/pack-store";
import { asset } from "./asset-packs.json";
import { BlockJigsawAssetManager } from "./block-jigsaw-asset-manager";

/** A device that has these files of any pack. It records which packs it is told to load. */
function deviceWith(...names: string[]) {
  const loaded: string[] = [];
  const load = ({ id }: Pack) => {
    const pack = asset.find(({ uuid }) => uuid === id);
    loaded.push(`${pack?.f} to ${pack?.t}`);
    return {} as ReturnType<PackStore["load"]>;
  };
  const read = async (_: Pack, name: string) => (names.includes(name) ? new Blob() : undefined);
  return { manager: new BlockJigsawAssetManager({ load, read }, vi.fn()), loaded };
}

test.each([
  ["level_50", []],
  ["level_177", []],
  ["level_1001", []],
  ["level_51", ["51 to 100"]],
  ["level_600", ["551 to 600"]],
  // One of the two pictures isn't enough.
  ["level_60", ["51 to 100"]],
  ["level_70", []],
])("%s loads the pack that it needs", async (key, packs) => {
  const { manager, loaded } = deviceWith("level_60.png", "level_70.png", "level_bg_70.png");
  expect(Boolean(await manager.checkBjAsset(key))).toBe(packs.length > 0);
  expect(loaded).toEqual(packs);
});

test("the next pack is fetched three levels before its first level", async () => {
  const { manager, loaded } = deviceWith();
  for (const level of [47, 49, 597, 599, 998]) await manager.preCheckBjAsset(`level_${level}`);
  expect(loaded).toEqual([]);
  for (const level of [48, 598]) await manager.preCheckBjAsset(`level_${level}`);
  expect(loaded).toEqual(["51 to 100", "601 to 650"]);
});

test("a level doesn't wait forever for its picture", async () => {
  vi.useFakeTimers();
  vi.stubGlobal("fetch", () => new Promise(() => {}));
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
  const picture = deviceWith().manager.loadPicture("level_1");
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await picture).toBeUndefined();
});
