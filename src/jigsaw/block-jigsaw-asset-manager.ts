import { addressOf } from "../base/address-of";
import type { ReportError } from "../base/report-error";
import { withTimeout } from "../base/with-timeout";
import type { Pack, PackStore } from "../downloads/pack-store";
import type { RemoteZipFileHandler } from "../downloads/remote-zip-file-handler";
import { asset } from "./asset-packs.json";
import type { LevelPicture } from "./canvas/scene";

/** A pack is fetched this many levels before its first one. */
const headStart = 3;

/** The pictures of these levels are part of the game: the first ones, and the lesson's. */
const isPackaged = (number: number) => number <= 50 || number === 177;

/** Finds the levels' pictures, and loads their packs. A key is "level_" and the level's number. */
export class BlockJigsawAssetManager {
  constructor(
    private readonly packs: Pick<PackStore, "read" | "load">,
    private readonly reportError: ReportError,
  ) {}

  /** Returns the download that brings the level's picture, or `undefined` if it is there already or doesn't exist. */
  async checkBjAsset(key: string): Promise<RemoteZipFileHandler | undefined> {
    const pack = packOf(key);
    if (!pack) return undefined;
    const names = [maskOf(key), borderOf(key)];
    const files = await Promise.all(names.map((name) => this.packs.read(pack, name)));
    return files.every(Boolean) ? undefined : this.packs.load(pack);
  }

  /** Called when the player moves on to a level, so that the next pack arrives before it is needed. */
  async preCheckBjAsset(key: string): Promise<void> {
    const first = numberOf(key) + headStart;
    if (asset.some(({ f }) => f === first)) await this.checkBjAsset(`level_${first}`);
  }

  /** Returns `undefined` if the picture can't be loaded: the level is then played without it. */
  async loadPicture(key: string): Promise<LevelPicture | undefined> {
    const pack = packOf(key);
    const load = async (name: string) =>
      createImageBitmap(pack ? await this.readPacked(pack, name) : await readPackaged(name));
    try {
      const parts = await withTimeout(Promise.all([load(maskOf(key)), load(borderOf(key))]));
      if (!parts) throw new Error(`${key} couldn't be loaded`);
      const [mask, border] = parts;
      return { mask, border };
    } catch (error) {
      this.reportError(error, "block jigsaw resource not exist");
      return undefined;
    }
  }

  private async readPacked(pack: Pack, name: string): Promise<Blob> {
    const file = await this.packs.read(pack, name);
    if (!file) throw new Error(`${name} isn't on the device`);
    return file;
  }
}

const numberOf = (key: string) => Number(key.replace("level_", ""));

const maskOf = (key: string) => `${key}.png`;

const borderOf = (key: string) => `${key.replace("level_", "level_bg_")}.png`;

function packOf(key: string): Pack | undefined {
  const number = numberOf(key);
  if (isPackaged(number)) return undefined;
  const pack = asset.find(({ f, t }) => f <= number && number <= t);
  return pack && { id: pack.uuid, length: pack.length };
}

async function readPackaged(name: string): Promise<Blob> {
  const file = await fetch(addressOf(`assets/images/levels/${name}`));
  if (!file.ok) throw new Error(`${name}: ${file.status}`);
  return file.blob();
}
