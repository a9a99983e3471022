import type { PackStorage } from "./pack-files";

/** Packs in a folder of the app that phones exclude from their backups. */
export class PhonePackStorage implements PackStorage {
  async write(folder: string, archive: Uint8Array): Promise<void> {
    const { Filesystem, directory } = await open();
    // Earlier versions stored each file of a pack separately.
    await Filesystem.rmdir({ path: folder, directory, recursive: true }).catch(() => {});
    const file = { path: fileOf(folder), directory, recursive: true };
    await Filesystem.writeFile({ ...file, data: toBase64(archive) });
  }

  async read(folder: string): Promise<Uint8Array<ArrayBuffer> | undefined> {
    const { Filesystem, directory } = await open();
    const file = { path: fileOf(folder), directory };
    const isThere = await Filesystem.stat(file).then(
      () => true,
      () => false,
    );
    if (!isThere) return undefined;
    const letters = atob(String((await Filesystem.readFile(file)).data));
    const archive = new Uint8Array(letters.length);
    for (let index = 0; index < letters.length; index++) archive[index] = letters.charCodeAt(index);
    return archive;
  }
}

const fileOf = (folder: string) => `${folder}.zip`;

/** In parts, because a function call can't take a whole pack as arguments. */
function toBase64(bytes: Uint8Array): string {
  const part = 2 ** 15;
  let letters = "";
  for (let at = 0; at < bytes.length; at += part)
    letters += String.fromCharCode(...bytes.subarray(at, at + part));
  return btoa(letters);
}

async function open() {
  const { Directory, Filesystem } = await import("@capacitor/filesystem");
  return { Filesystem, directory: Directory.LibraryNoCloud };
}
