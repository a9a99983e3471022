import { pause, systemClock } from "../base/clock";

/** In milliseconds. What takes longer comes before the player's eyes. */
const patience = 3000;

const nextFrame = () => new Promise(requestAnimationFrame);

/** Resolves when all that an element shows can be seen at once: its letters, its pictures and the canvas of its game. */
export async function arrivalOf(element: HTMLElement): Promise<void> {
  // Letters are asked for when they are laid out, and the code of a page may still be on its way.
  do await nextFrame();
  while (element.isConnected && !element.hasChildNodes());
  const end = systemClock.now() + patience;
  while (element.querySelector("[aria-busy=true]") && systemClock.now() < end) await nextFrame();
  const late = pause(systemClock, end - systemClock.now());
  let pictures = new Set<string>();
  let known: Set<string>;
  // Meanwhile a list may have been filled.
  do {
    known = pictures;
    pictures = picturesIn(element);
    await Promise.race([Promise.allSettled([document.fonts.ready, ...Array.from(pictures, decode)]), late]);
  } while (pictures.size > known.size && systemClock.now() < end);
}

function picturesIn(element: HTMLElement): Set<string> {
  const addresses = new Set<string>();
  for (const part of element.querySelectorAll("*")) {
    if (part instanceof HTMLImageElement) addresses.add(part.src);
    for (const [, address = ""] of getComputedStyle(part).backgroundImage.matchAll(/url\("(.+?)"\)/g)) {
      addresses.add(address);
    }
  }
  return addresses;
}

function decode(address: string): Promise<void> {
  const picture = new Image();
  picture.src = address;
  return picture.decode();
}
