import { pause, systemClock } from "../base/clock";

/** In milliseconds. What takes longer comes before the player's eyes. */
const patience = 3000;

/** Resolves right after the next frame, when the page is laid out: whoever asks earlier has that done in the middle. */
const laidOut = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/** Resolves when all that an element shows can be seen at once: its letters, its pictures and the canvas of its game. */
export async function arrivalOf(element: HTMLElement): Promise<void> {
  // The code of a page may still be on its way.
  while (element.isConnected && !element.hasChildNodes()) await laidOut();
  const end = systemClock.now() + patience;
  const isBusy = () => element.querySelector("[aria-busy=true]") !== null && systemClock.now() < end;
  // Letters are asked for when they are laid out: a frame has to show all that has come.
  for (let wasBusy = true; wasBusy; ) {
    wasBusy = isBusy();
    await laidOut();
  }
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

/** What can be told apart within an element, by its looks: the rows of a list share theirs. */
interface Looks extends Map<string, Looks> {}

/** Asks one of all parts that look alike: whoever asks each has every row of a long list laid out. */
function picturesIn(element: Element, seen: Looks = new Map(), addresses = new Set<string>()): Set<string> {
  for (const part of element.children) {
    if (part instanceof HTMLImageElement) {
      addresses.add(part.src);
      continue;
    }
    const look = lookOf(part);
    let within = seen.get(look);
    if (!within) {
      within = new Map();
      seen.set(look, within);
      const { backgroundImage, maskImage } = getComputedStyle(part);
      for (const [, address = ""] of `${backgroundImage} ${maskImage}`.matchAll(/url\("(.+?)"\)/g)) {
        addresses.add(address);
      }
    }
    picturesIn(part, within, addresses);
  }
  return addresses;
}

/** Of an element's own style, only pictures count: places and sizes differ from row to row. */
const lookOf = ({ attributes }: Element): string =>
  Array.from(attributes, ({ name, value }) =>
    name === "style" && !value.includes("url(") ? "" : `${name}=${value}`,
  ).join();

function decode(address: string): Promise<void> {
  const picture = new Image();
  picture.src = address;
  return picture.decode();
}
