import { AssetCache } from "./asset-cache";
import { Lottie } from "./lottie";
import type { LottieFile } from "./lottie-format";

/** The packaged vector animations, ready to draw. */
export class LottieCache extends AssetCache<Lottie> {
  protected async read(file: Response): Promise<Lottie> {
    return Lottie.read((await file.json()) as LottieFile);
  }
}
