/**
 * A small picture with one pixel for each tile of the screen, and a byte for each of its three colours.
 * @typedef {{ width: number, height: number, data: Uint8Array }} Frame
 * @typedef {{ left: number, top: number, right: number, bottom: number }} Box in tiles
 */

/** Of 255: smaller differences don't count as a change, and larger ones do. */
const alike = 32;
const apart = 40;
/** In tiles: smaller things are reflections, confetti or changing digits. */
const smallest = 16;
/** In tiles: thinner shapes are edges of something that moves. */
const thinnest = 3;
/** In tiles: how far something may move from one frame to the next. */
const reach = 6;
/** In frames: longer changes are intended. */
const longest = 2;

/**
 * Finds what disappears or appears for only one or two frames. Things that move or shake don't count.
 * @param {Frame[]} film
 * @returns {{ first: number, last: number, tiles: number, box: Box }[]}
 */
export function findFlickers(film) {
  const frames = film.map((frame) => ({ ...frame, ...rangesIn(frame) }));
  const sights = [];
  for (let length = 1; length <= longest; length++) {
    for (let first = 1; first + length < frames.length; first++) {
      sights.push(...findOdd(frames.slice(first - 1, first + length + 1), first));
    }
  }
  return sights
    .filter((sight) => sight.first > 1 && isLarge(sight) && !isMoving(sight, sights))
    .sort((one, other) => one.first - other.first);
}

/** Finds tiles that differ in all frames between the first and the last one, while those two look alike. */
function findOdd(frames, first) {
  const [before, after, ...between] = [frames[0], frames.at(-1), ...frames.slice(1, -1)];
  const { width, height } = before;
  const odd = new Set();
  for (let tile = 0; tile < width * height; tile++) {
    const isOdd = (frame) =>
      difference(before, frame, tile) > apart && difference(after, frame, tile) > apart;
    if (between.every(isOdd) && difference(before, after, tile) <= alike) odd.add(tile);
  }
  const last = first + between.length - 1;
  return connected(odd, width).map((tiles) => ({
    first,
    last,
    tiles: tiles.length,
    box: boxAround(tiles, width),
  }));
}

const isLarge = ({ tiles, box }) =>
  tiles >= smallest && Math.min(box.right - box.left, box.bottom - box.top) >= thinnest;

/** Whether there was a similar change nearby just before, and another just after. */
function isMoving(sight, sights) {
  const near = sights.filter(
    ({ tiles, box }) =>
      tiles >= sight.tiles / 4 &&
      box.left < sight.box.right + reach &&
      box.right > sight.box.left - reach &&
      box.top < sight.box.bottom + reach &&
      box.bottom > sight.box.top - reach,
  );
  const isBefore = ({ first, last }) => first < sight.first && last >= sight.first - 1;
  const isAfter = ({ first, last }) => last > sight.last && first <= sight.last + 1;
  return near.some(isBefore) && near.some(isAfter);
}

/** How far a tile's colour is outside the range of that tile and its neighbours in another frame. */
function difference({ lowest, highest }, { data }, tile) {
  let most = 0;
  for (let byte = 3 * tile; byte < 3 * tile + 3; byte++) {
    most = Math.max(most, lowest[byte] - data[byte], data[byte] - highest[byte]);
  }
  return most;
}

/** For each byte, the range of values in its tile and the neighbouring ones. */
function rangesIn({ width, data }) {
  const lowest = Uint8Array.from(data);
  const highest = Uint8Array.from(data);
  const steps = [-1, 0, 1].flatMap((row) => [-1, 0, 1].map((column) => 3 * (row * width + column)));
  for (const step of steps) {
    for (let byte = 0; byte < data.length; byte++) {
      const value = data[byte + step];
      if (value < lowest[byte]) lowest[byte] = value;
      if (value > highest[byte]) highest[byte] = value;
    }
  }
  return { lowest, highest };
}

/** Groups tiles that touch. */
function connected(odd, width) {
  const regions = [];
  for (const start of odd) {
    odd.delete(start);
    const region = [start];
    for (const tile of region) {
      for (const next of [tile - 1, tile + 1, tile - width, tile + width]) {
        if (odd.delete(next)) region.push(next);
      }
    }
    regions.push(region);
  }
  return regions;
}

function boxAround(tiles, width) {
  const columns = tiles.map((tile) => tile % width);
  const rows = tiles.map((tile) => Math.floor(tile / width));
  return {
    left: Math.min(...columns),
    top: Math.min(...rows),
    right: Math.max(...columns) + 1,
    bottom: Math.max(...rows) + 1,
  };
}
