/**
 * A small picture, each pixel of which stands for a tile of the screen, with a byte for each of its three colours.
 * @typedef {{ width: number, height: number, data: Uint8Array }} Frame
 * @typedef {{ left: number, top: number, right: number, bottom: number }} Box in tiles
 */

/** Of 255: what is less apart looks alike, and what is more apart is something else. */
const alike = 32;
const apart = 40;
/** In tiles: less of it is a glint, a piece of confetti or a digit that counts. */
const smallest = 16;
/** In tiles: a thinner line is an edge of something that moves. */
const thinnest = 3;
/** In tiles: so far, a thing may move from one frame to the next. */
const reach = 6;
/** In frames: what stays longer is meant to be seen. */
const longest = 2;

/**
 * What is gone, or there, for one or two frames only. What moves on is left out, and so is a picture that shakes.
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

/** What the frames between the first and the last one have in common, while those two look alike. */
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

/** Whether something was seen nearby just before, and again just after. */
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

/** How far a tile is from any mixture of what lies there and beside it in the other frame, in the worst colour. */
function difference({ lowest, highest }, { data }, tile) {
  let most = 0;
  for (let byte = 3 * tile; byte < 3 * tile + 3; byte++) {
    most = Math.max(most, lowest[byte] - data[byte], data[byte] - highest[byte]);
  }
  return most;
}

/** For each byte, the range of its tile and of those around it. */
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

/** Tiles that touch belong together. */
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
