import { addressOf } from "../base/address-of";
import { inTime } from "../base/in-time";

declare global {
  /** What the code that has come so far shows. The build writes it there. */
  var namedPictures: string[] | undefined;
}

/** Browsers ask anew for a picture that nobody holds. */
const held: HTMLImageElement[] = [];

/** Fetches and decodes them before the player comes to where they are shown. */
export async function fetchNamedPictures(): Promise<void> {
  const paths = new Set(globalThis.namedPictures?.splice(0));
  const pictures = Array.from(paths, (path) => Object.assign(new Image(), { src: addressOf(path) }));
  held.push(...pictures);
  await inTime(Promise.allSettled(pictures.map((picture) => picture.decode())));
}
