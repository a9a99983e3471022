/** In frames, before and after a change. */
const moment = 20;
/** Of 255. Smaller changes may be confetti. */
const flash = 24;
/** Of 255, from one frame to the next. Fading overlays change less. */
const cut = 50;

/**
 * Finds frames in which the background gets darker or brighter for a moment, or changes suddenly, with its brightness
 * before and then.
 * @param {import("./find-flickers.mjs").Frame[]} film
 * @returns {{ frame: number, from: number, to: number }[]}
 */
export function findFlashes(film) {
  const levels = film.map(backgroundOf);
  const flashes = levels.flatMap((to, frame) => {
    const previous = levels[frame - 1] ?? to;
    if (Math.abs(to - previous) > cut) return [{ frame, from: previous, to }];
    const before = levels.slice(Math.max(0, frame - moment), frame + 1);
    const after = levels.slice(frame, frame + moment);
    const brighter = Math.min(Math.max(...before), Math.max(...after));
    const darker = Math.max(Math.min(...before), Math.min(...after));
    const from = brighter - to > to - darker ? brighter : darker;
    return Math.abs(from - to) > flash ? [{ frame, from, to }] : [];
  });
  // Keep only the worst frame of each flash.
  return flashes.filter((one) =>
    flashes.every(
      (other) => other === one || Math.abs(other.frame - one.frame) > moment || isWorse(one, other),
    ),
  );
}

function isWorse(one, other) {
  const more = Math.abs(one.from - one.to) - Math.abs(other.from - other.to);
  return more > 0 || (more === 0 && one.frame < other.frame);
}

/** The median brightness at the left and right edges, which dialogs don't cover. */
function backgroundOf({ width, height, data }) {
  const levels = [];
  for (let row = 0; row < height; row++) {
    for (const column of [0, width - 1]) {
      const [red, green, blue] = data.subarray(3 * (row * width + column));
      levels.push((red + green + blue) / 3);
    }
  }
  return Math.round(levels.sort((one, other) => one - other)[height]);
}
