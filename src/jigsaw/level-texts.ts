import { addressOf } from "../base/address-of";
import type { JsonWorker } from "../device/json-worker";

/** In milliseconds. The player is waiting: a list that takes longer counts as failed. */
const timeout = 20_000;

/**
 * Loads one of the built-in catalogues and level lists, which art/levels generates. They are decoded in a worker.
 *
 * `local_v3` and `local_v4` are catalogues, {name, candidates, level_step, need_group?}: candidates are level ids in
 * the order of play, "jigsaw_7" or a digit grid like "11222,11222,11333,11333,11333".
 *
 * `block_jigsaw_configs` and `override_block_jigsaw_configs` are lists of levels, {id, maskPath, shape, candidates}. A
 * candidate is a piece, {id, shape, tr, tl}, with the row and the column where the upper left corner of its box
 * belongs. A shape is {r, c, d}: its rows, its columns, and in base64 one bit per cell, most significant bit first. In
 * a level's shape, 1 is a wall; in a piece's shape, 1 is a cell.
 */
export async function loadLevelText(name: string, json: JsonWorker): Promise<unknown> {
  const file = await fetch(addressOf(`assets/levels/${name}.json`), { signal: AbortSignal.timeout(timeout) });
  if (!file.ok) throw new Error(`${name}: ${file.status} ${file.statusText}`);
  return json.decodeJson(await file.text());
}
