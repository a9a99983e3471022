import { createAtom, type IAtom } from "mobx";
import { addressOf } from "../base/address-of";
import { systemClock } from "../base/clock";
import type { ReportError } from "../base/report-error";
import { retryDelay, withTimeout } from "../base/with-timeout";

/** In milliseconds. A file that takes longer counts as failed, and may be requested again. */
const timeout = 60_000;

/** Loads and decodes each packaged file of one kind once. */
export abstract class AssetCache<Asset> {
  private readonly loads = new Map<string, Promise<Asset | undefined>>();
  private readonly loaded = new Map<string, Asset>();
  /** One per missing asset, so that its arrival redraws only what uses it. */
  private readonly arrivals = new Map<string, IAtom>();

  constructor(private readonly reportError: ReportError) {}

  /** Returns the asset if it is loaded. Whatever is drawn without it is redrawn when it arrives. */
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

  /** Resolves when the asset is loaded, has failed, or takes too long. */
  preCache(path: string): Promise<Asset | undefined> {
    return withTimeout(this.load(path));
  }

  async preCacheList(paths: Iterable<string>): Promise<void> {
    await Promise.all(Array.from(paths, (path) => this.preCache(path)));
  }

  protected abstract read(file: Response): Promise<Asset>;

  /** Reports failures. After a while, whatever is still drawn without the asset requests it again. */
  private load(path: string): Promise<Asset | undefined> {
    let load = this.loads.get(path);
    if (!load) {
      load = this.request(path).catch((error) => {
        this.reportError(error, `Could not load ${path}`);
        systemClock.after(retryDelay, () => {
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
