import type { ReportError } from "../base/report-error";
import { Lottie } from "./lottie";
import type { LottieFile } from "./lottie-format";

/** Loads and reads each packaged vector animation once. */
export class LottieCache {
  private readonly loads = new Map<string, Promise<Lottie | undefined>>();
  private readonly loaded = new Map<string, Lottie>();

  constructor(private readonly reportError: ReportError) {}

  /** The animation if it is there already. */
  get(path: string): Lottie | undefined {
    return this.loaded.get(path);
  }

  /** Resolves when the animation is there. One that cannot load is reported and may be asked for again. */
  preCache(path: string): Promise<Lottie | undefined> {
    let load = this.loads.get(path);
    if (!load) {
      load = this.fetch(path).catch((error) => {
        this.reportError(error, `animation ${path}`);
        this.loads.delete(path);
        return undefined;
      });
      this.loads.set(path, load);
    }
    return load;
  }

  private async fetch(path: string): Promise<Lottie> {
    const response = await fetch(`${import.meta.env.BASE_URL}${path}`);
    if (!response.ok) throw new Error(`${response.status} ${response.statusText}`);
    const animation = new Lottie((await response.json()) as LottieFile);
    this.loaded.set(path, animation);
    return animation;
  }
}
