import { AssetCache } from "./asset-cache";

/** The packaged pictures, decoded. */
export class Pictures extends AssetCache<ImageBitmap> {
  /** Bitmaps are decoded in the background, unlike image elements. */
  protected async read(file: Response): Promise<ImageBitmap> {
    return createImageBitmap(await file.blob());
  }
}
