/** Where packs lie on the device, each in a folder of its own. */
export abstract class PackFiles {
  /** Fills the folder with these files alone, by their paths in it. Whoever reads meanwhile finds all or none. */
  abstract write(folder: string, files: ReadonlyMap<string, Uint8Array>): Promise<void>;
  /** Gives nothing where there is no such file. */
  abstract read(path: string): Promise<Blob | undefined>;
}

/** Browsers know every kind of picture by its content, but not drawings. */
export const toBlob = (path: string, bytes: BlobPart): Blob =>
  new Blob([bytes], { type: path.endsWith(".svg") ? "image/svg+xml" : "" });
