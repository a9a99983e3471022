import { writeFile } from "node:fs/promises";
import { makePack } from "./packs.mjs";
import { species } from "./species.mjs";

/** Writes the list of the activities' packs, which the game downloads. */
export async function listPlantPacks(packList) {
  const packs = species.map(({ id: activity }) => {
    const { uuid, bytes } = makePack(activity);
    return [activity, { id: uuid, length: bytes.length }];
  });
  await writeFile(packList, `${JSON.stringify(Object.fromEntries(packs), null, 2)}\n`);
}
