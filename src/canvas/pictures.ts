import { AssetCache } from "./asset-cache";

/** The packaged pictures, decoded. */
export class Pictures extends AssetCache<ImageBitmap> {
  /** Files are decoded beside the page's own work, image elements in the middle of it. */
  protected async read(file: Response): Promise<ImageBitmap> {
    return createImageBitmap(await file.blob());
  }
}
