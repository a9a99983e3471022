import { Capacitor } from "@capacitor/core";
import type { Directory } from "@capacitor/filesystem";

/** To be spread into the file system's calls. */
interface Folder {
  path: string;
  directory: Directory;
}

/** The app's own folders for what it downloads. Phones leave them out of their backups. */
export class FileUtils {
  static getActivityResDir(): Promise<Folder> {
    return openFolder("activity_asset");
  }

  static getBlockJigsawResDir(): Promise<Folder> {
    return openFolder("bj_asset");
  }

  /** The address of a picture in one of these folders, for an <img>. */
  static async getPictureAddress({ path, directory }: Folder, name: string): Promise<string> {
    const { Filesystem } = await import("@capacitor/filesystem");
    const file = { path: `${path}/${name}`, directory };
    if (Capacitor.isNativePlatform()) return Capacitor.convertFileSrc((await Filesystem.getUri(file)).uri);
    return `data:;base64,${(await Filesystem.readFile(file)).data}`;
  }
}

async function openFolder(path: string): Promise<Folder> {
  const { Directory, Filesystem } = await import("@capacitor/filesystem");
  const folder = { path, directory: Directory.LibraryNoCloud };
  // Making a folder that is there already fails; then looking at it succeeds.
  await Filesystem.mkdir({ ...folder, recursive: true }).catch(() => Filesystem.stat(folder));
  return folder;
}
