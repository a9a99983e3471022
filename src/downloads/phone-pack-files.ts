import { PackFiles, toBlob } from "./pack-files";

/** Files in a folder of the app, which phones leave out of their backups. */
export class PhonePackFiles extends PackFiles {
  async write(folder: string, files: ReadonlyMap<string, Uint8Array>): Promise<void> {
    const { Filesystem, directory } = await open();
    // An app that is killed on the way leaves half a folder, which nobody takes for the whole one.
    const beside = `${folder}.part`;
    const remove = (path: string) => Filesystem.rmdir({ path, directory, recursive: true }).catch(() => {});
    await remove(beside);
    for (const [path, bytes] of files) {
      const data = btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(""));
      await Filesystem.writeFile({ path: `${beside}/${path}`, directory, data, recursive: true });
    }
    await remove(folder);
    await Filesystem.rename({ from: beside, to: folder, directory, toDirectory: directory });
  }

  async read(path: string): Promise<Blob | undefined> {
    const { Filesystem, directory } = await open();
    const file = { path, directory };
    const isThere = await Filesystem.stat(file).then(
      () => true,
      () => false,
    );
    if (!isThere) return undefined;
    const { data } = await Filesystem.readFile(file);
    return toBlob(
      path,
      Uint8Array.from(atob(String(data)), (letter) => letter.charCodeAt(0)),
    );
  }
}

async function open() {
  const { Directory, Filesystem } = await import("@capacitor/filesystem");
  return { Filesystem, directory: Directory.LibraryNoCloud };
}
