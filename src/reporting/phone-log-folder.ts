import { Directory, Encoding, Filesystem } from "@capacitor/filesystem";
import { LogFolder } from "./log-folder";

const folder = { path: "log", directory: Directory.Cache };

const fileOf = (name: string) => ({
  path: `${folder.path}/${name}`,
  directory: folder.directory,
  encoding: Encoding.UTF8,
  // The phone may have deleted the folder meanwhile.
  recursive: true,
});

/** Log files in the phone's cache, which it may clear when it needs the space. */
export class PhoneLogFolder extends LogFolder {
  protected async read(): Promise<ReadonlyMap<string, string>> {
    const names = [...(await this.measure()).keys()];
    return new Map(
      await Promise.all(
        names.map(async (name) => [name, String((await Filesystem.readFile(fileOf(name))).data)] as const),
      ),
    );
  }

  protected async measure(): Promise<Map<string, number>> {
    // The folder doesn't exist before the first file.
    const { files } = await Filesystem.readdir(folder).catch(() => ({ files: [] }));
    return new Map(files.filter(({ type }) => type === "file").map(({ name, size }) => [name, size]));
  }

  protected write(name: string, text: string): Promise<void> {
    return Filesystem.appendFile({ ...fileOf(name), data: text });
  }

  protected remove(name: string): Promise<void> {
    return Filesystem.deleteFile(fileOf(name));
  }
}
