import { createHash } from "node:crypto";
import { zipSync } from "fflate";

/**
 * Files as a pack that the game can download. Its bytes are the same on every machine, and its id follows from them.
 * At `level` 0 files are only put together: pictures may be packed already.
 */
export function toPack(files, level) {
  // The earliest date that an archive knows is any machine's.
  const bytes = zipSync(files, { level, mtime: new Date(1980, 0, 1) });
  const hash = createHash("sha256").update(bytes).digest("hex");
  const uuid = [hash.slice(0, 8), hash.slice(8, 12), `8${hash.slice(12, 15)}`, `8${hash.slice(15, 18)}`];
  return { uuid: [...uuid, hash.slice(18, 30)].join("-"), bytes };
}
