import { createAtom, type IAtom } from "mobx";
import { addressOf } from "../base/address-of";
import { systemClock } from "../base/clock";
import { inTime, nextTry } from "../base/in-time";
import type { ReportError } from "../base/report-error";

/** In milliseconds. A file that takes so long never comes, and may be asked for again. */
const timeout = 60_000;

/** Loads and reads each packaged file of one kind once. */
export abstract class AssetCache<Asset> {
  private readonly loads = new Map<string, Promise<Asset | undefined>>();
  private readonly loaded = new Map<string, Asset>();
  /** One for each that somebody shows without: the others' arrivals change nothing there. */
  private readonly arrivals = new Map<string, IAtom>();

  constructor(private readonly reportError: ReportError) {}

  /** The asset if it is there already. Whatever shows without it is drawn anew when it comes. */
  get(path: string): Asset | undefined {
    const asset = this.loaded.get(path);
    if (!asset) {
      void this.load(path);
      const arrival = this.arrivals.get(path) ?? createAtom(path);
      this.arrivals.set(path, arrival);
      arrival.reportObserved();
    }
    return asset;
  }

  /** Resolves when the asset is there, or late, or couldn't be loaded. */
  preCache(path: string): Promise<Asset | undefined> {
    return inTime(this.load(path));
  }

  async preCacheList(paths: Iterable<string>): Promise<void> {
    await Promise.all(Array.from(paths, (path) => this.preCache(path)));
  }

  protected abstract read(file: Response): Promise<Asset>;

  /** What fails is reported. Whoever still shows without the asset asks for it again after a while. */
  private load(path: string): Promise<Asset | undefined> {
    let load = this.loads.get(path);
    if (!load) {
      load = this.request(path).catch((error) => {
        this.reportError(error, `Could not load ${path}`);
        systemClock.after(nextTry, () => {
          this.loads.delete(path);
          this.arrivals.get(path)?.reportChanged();
        });
        return undefined;
      });
      this.loads.set(path, load);
    }
    return load;
  }

  private async request(path: string): Promise<Asset> {
    const file = await fetch(addressOf(path), { signal: AbortSignal.timeout(timeout) });
    if (!file.ok) throw new Error(`${file.status} ${file.statusText}`);
    const asset = await this.read(file);
    this.loaded.set(path, asset);
    this.arrivals.get(path)?.reportChanged();
    return asset;
  }
}
