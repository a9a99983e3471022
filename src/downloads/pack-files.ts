import type { Unzipped } from "fflate";
import type { ReportError } from "../base/report-error";
import { openPack } from "./open-pack";

/** The device's storage for packs, as they were downloaded, by their folders. */
export interface PackStorage {
  write(folder: string, archive: Uint8Array): Promise<void>;
  /** Returns `undefined` if there is no such pack. */
  read(folder: string): Promise<Uint8Array<ArrayBuffer> | undefined>;
}

/** The files of all packs on the device. Their paths begin with the folder of a mode and the id of a pack. */
export class PackFiles {
  private readonly packs = new Map<string, Promise<Unzipped | undefined>>();

  constructor(
    private readonly storage: PackStorage,
    private readonly reportError: ReportError,
  ) {}

  /** Rejects a damaged pack. A pack that doesn't fit on the device can be used until the app closes. */
  async write(folder: string, archive: Uint8Array<ArrayBuffer>): Promise<void> {
    const files = await openPack(idOf(folder), archive);
    this.packs.set(folder, Promise.resolve(files));
    try {
      await this.storage.write(folder, archive);
    } catch (error) {
      this.reportError(error, `The device can't keep the pack ${folder}`);
    }
  }

  /** Returns `undefined` if there is no such file. */
  async read(path: string): Promise<Blob | undefined> {
    const folder = path.split("/", 2).join("/");
    const pack = this.packs.get(folder) ?? this.load(folder);
    this.packs.set(folder, pack);
    const bytes = (await pack)?.[path.slice(folder.length + 1)];
    // Browsers recognise all pictures by their content, except SVG.
    return bytes && new Blob([bytes], { type: path.endsWith(".svg") ? "image/svg+xml" : "" });
  }

  /** A pack that is damaged on the device counts as missing, and is downloaded again. */
  private async load(folder: string): Promise<Unzipped | undefined> {
    try {
      const archive = await this.storage.read(folder);
      return archive && (await openPack(idOf(folder), archive));
    } catch (error) {
      this.reportError(error, `The pack ${folder} is unreadable`);
      return undefined;
    }
  }
}

const idOf = (folder: string) => folder.slice(folder.indexOf("/") + 1);
