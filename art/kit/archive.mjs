import { createHash } from "node:crypto";
import { zipSync } from "fflate";

/**
 * Makes a pack of files that the game can download. Its bytes are the same on every machine, and its id is their hash.
 * `level` is the compression level: 0 for pictures that are already compressed.
 */
export function toPack(files, level) {
  // A fixed date, the earliest that an archive can have.
  const bytes = zipSync(files, { level, mtime: new Date(1980, 0, 1) });
  const hash = createHash("sha256").update(bytes).digest("hex");
  const uuid = [hash.slice(0, 8), hash.slice(8, 12), `8${hash.slice(12, 15)}`, `8${hash.slice(15, 18)}`];
  return { uuid: [...uuid, hash.slice(18, 30)].join("-"), bytes };
}
