import { type Unzipped, unzipSync } from "fflate";

/** The ids of the game's own packs follow from their content. Remote configuration may name others. */
const checksum = /^(\w{8})-(\w{4})-8(\w{3})-8(\w{3})-(\w{12})$/;

/** In bytes. The largest of our packs has a tenth of it. */
const limit = 16 * 2 ** 20;

/** The files of the pack with this id, by their paths. Throws at anything else. */
export async function openPack(id: string, archive: Uint8Array<ArrayBuffer>): Promise<Unzipped> {
  const digits = checksum.exec(id)?.slice(1).join("");
  // Pages on plain http have no way to tell: they might themselves have been changed under way.
  if (digits && crypto.subtle && !(await hashOf(archive)).startsWith(digits))
    throw new Error(`This isn't the pack ${id}`);
  let total = 0;
  return unzipSync(archive, {
    filter({ size, originalSize }) {
      total += Math.max(size, originalSize);
      if (total > limit) throw new Error(`The pack ${id} is far too large`);
      return true;
    },
  });
}

async function hashOf(bytes: Uint8Array<ArrayBuffer>): Promise<string> {
  const hash = await crypto.subtle.digest("SHA-256", bytes);
  return Array.from(new Uint8Array(hash), (byte) => byte.toString(16).padStart(2, "0")).join("");
}
