import { type Unzipped, unzipSync } from "fflate";

/** The ids of the game's own packs are checksums of their content. Remote configuration may name other packs. */
const checksum = /^(\w{8})-(\w{4})-8(\w{3})-8(\w{3})-(\w{12})$/;

/** In bytes, ten times the size of our largest pack. */
const limit = 16 * 2 ** 20;

/** Returns the files of the pack with this id, by their paths. Throws if the archive isn't that pack. */
export async function openPack(id: string, archive: Uint8Array<ArrayBuffer>): Promise<Unzipped> {
  const digits = checksum.exec(id)?.slice(1).join("");
  // Pages on plain http can't check this, and could themselves have been tampered with.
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
