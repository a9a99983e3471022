import { addressOf } from "../base/address-of";
import { withTimeout } from "../base/with-timeout";

declare global {
  /** The paths of the pictures that the loaded code shows. The build adds them to each chunk. */
  var referencedPictures: string[] | undefined;
}

/** Browsers may drop a picture that nothing refers to, and download it again. */
const kept: HTMLImageElement[] = [];

/** Fetches and decodes these pictures before the player sees a page that shows them. */
export async function fetchReferencedPictures(): Promise<void> {
  const paths = new Set(globalThis.referencedPictures?.splice(0));
  const pictures = Array.from(paths, (path) => Object.assign(new Image(), { src: addressOf(path) }));
  kept.push(...pictures);
  await withTimeout(Promise.allSettled(pictures.map((picture) => picture.decode())));
}
