/** In frames, before and after. */
const moment = 20;
/** Of 255: less than that may be confetti. */
const flash = 24;
/** Of 255, from one frame to the next: veils take some. */
const cut = 50;

/**
 * Where the ground gets darker or brighter for a moment, and where it does so at once: how bright it was, and is then.
 * @param {import("./find-flickers.mjs").Frame[]} film
 * @returns {{ frame: number, from: number, to: number }[]}
 */
export function findFlashes(film) {
  const levels = film.map(groundOf);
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
  // Of each, where it is at its worst.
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

/** How bright the left and right edges are: dialogs leave them free. */
function groundOf({ width, height, data }) {
  const levels = [];
  for (let row = 0; row < height; row++) {
    for (const column of [0, width - 1]) {
      const [red, green, blue] = data.subarray(3 * (row * width + column));
      levels.push((red + green + blue) / 3);
    }
  }
  return Math.round(levels.sort((one, other) => one - other)[height]);
}
