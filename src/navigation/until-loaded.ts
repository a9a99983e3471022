import { pause, systemClock } from "../base/clock";

/** In milliseconds. After that, the element is shown incomplete. */
const timeout = 3000;

/** Resolves right after the next frame. Measuring any earlier would force an additional layout. */
const nextLayout = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/** Resolves when an element can be shown complete: with its fonts, its pictures and its game's canvas. */
export async function untilLoaded(element: HTMLElement): Promise<void> {
  // A page's code may still be loading.
  while (element.isConnected && !element.hasChildNodes()) await nextLayout();
  const end = systemClock.now() + timeout;
  const isBusy = () => element.querySelector("[aria-busy=true]") !== null && systemClock.now() < end;
  // Browsers request fonts at layout, so wait for one more frame after the last busy one.
  for (let wasBusy = true; wasBusy; ) {
    wasBusy = isBusy();
    await nextLayout();
  }
  const timedOut = pause(systemClock, end - systemClock.now());
  let pictures = new Set<string>();
  let known: Set<string>;
  // A list may have been filled in the meantime.
  do {
    known = pictures;
    pictures = picturesIn(element);
    await Promise.race([
      Promise.allSettled([document.fonts.ready, ...Array.from(pictures, decode)]),
      timedOut,
    ]);
  } while (pictures.size > known.size && systemClock.now() < end);
}

/** The differently styled elements within an element, as a tree. The rows of a list share their entries. */
interface StyleTree extends Map<string, StyleTree> {}

/** Reads the computed style of only one among equally styled elements, or every row of a long list would be laid out. */
function picturesIn(
  element: Element,
  seen: StyleTree = new Map(),
  addresses = new Set<string>(),
): Set<string> {
  for (const part of element.children) {
    if (part instanceof HTMLImageElement) {
      addresses.add(part.src);
      continue;
    }
    const style = styleOf(part);
    let within = seen.get(style);
    if (!within) {
      within = new Map();
      seen.set(style, within);
      const { backgroundImage, maskImage } = getComputedStyle(part);
      for (const [, address = ""] of `${backgroundImage} ${maskImage}`.matchAll(/url\("(.+?)"\)/g)) {
        addresses.add(address);
      }
    }
    picturesIn(part, within, addresses);
  }
  return addresses;
}

/** Ignores inline styles without a picture: positions and sizes differ from row to row. */
const styleOf = ({ attributes }: Element): string =>
  Array.from(attributes, ({ name, value }) =>
    name === "style" && !value.includes("url(") ? "" : `${name}=${value}`,
  ).join();

function decode(address: string): Promise<void> {
  const picture = new Image();
  picture.src = address;
  return picture.decode();
}
