import type { ReportError } from "../base/report-error";

/** Loads and decodes each packaged picture once. */
export class Pictures {
  private readonly loads = new Map<string, Promise<ImageBitmap | undefined>>();
  private readonly loaded = new Map<string, ImageBitmap>();

  constructor(private readonly reportError: ReportError) {}

  /** The picture if it is there already. */
  get(path: string): ImageBitmap | undefined {
    return this.loaded.get(path);
  }

  /** Resolves when the picture is there. One that cannot load is reported and stays away. */
  load(path: string): Promise<ImageBitmap | undefined> {
    let load = this.loads.get(path);
    if (!load) {
      load = this.fetch(path).catch((error) => {
        this.reportError(error, `picture ${path}`);
        this.loads.delete(path);
        return undefined;
      });
      this.loads.set(path, load);
    }
    return load;
  }

  async loadAll(paths: Iterable<string>): Promise<void> {
    await Promise.all([...paths].map((path) => this.load(path)));
  }

  private async fetch(path: string): Promise<ImageBitmap> {
    const response = await fetch(`${import.meta.env.BASE_URL}${path}`);
    if (!response.ok) throw new Error(`${response.status} ${response.statusText}`);
    // Files are decoded beside the page's own work, image elements in the middle of it.
    const bitmap = await createImageBitmap(await response.blob());
    this.loaded.set(path, bitmap);
    return bitmap;
  }
}
