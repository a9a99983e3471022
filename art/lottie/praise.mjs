import { burst, candies, flash, plumpStar, rays, streamer, strokes, twinkle } from "./effects.mjs";
import { animation, keys, part } from "./motion.mjs";

const side = 400;

/** The one-second effect behind words of praise. It has ended when the word disappears. */
const praise = (...parts) =>
  animation({
    width: side,
    height: side,
    seconds: 1,
    parts: [part(parts.flat(), { at: [side / 2, side / 2] })],
  });

const glints = (places) =>
  places.map(([x, y, radius, start]) => twinkle({ x, y, radius, start, seconds: 0.42 }));

const beams = (look, end) =>
  rays({
    ...look,
    turn: keys([0, 0, "out"], [end, 55]),
    scale: keys([0, 0.2, "back"], [0.3, 1, "in"], [end, 1.15]),
    fade: keys([0, 0, "linear"], [0.08, 1, "linear"], [end * 0.5, 1, "linear"], [end, 0]),
  });

export const praises = {
  game_score_combo: praise(
    glints([
      [-136, -52, 15, 0.14],
      [124, -62, 19, 0.24],
      [104, 66, 13, 0.36],
      [-92, 72, 11, 0.42],
    ]),
    burst({ count: 10, start: 0.03, seconds: 0.7, speed: 820, size: 14, flat: 0.72, seed: 3 }),
    strokes({
      count: 14,
      start: 0.02,
      seconds: 0.32,
      from: 112,
      to: 165,
      width: 7,
      flat: 0.62,
    }),
    flash({ start: 0, seconds: 0.35, radius: 165, strength: 0.6, flat: 0.55 }),
  ),
  game_score: praise(
    glints([
      [-150, -70, 17, 0.12],
      [146, -76, 22, 0.22],
      [128, 84, 15, 0.34],
      [-120, 90, 18, 0.3],
      [8, -116, 14, 0.4],
    ]),
    burst({
      count: 4,
      start: 0.05,
      seconds: 0.75,
      speed: 760,
      size: 28,
      make: plumpStar,
      colors: ["#ffb81f"],
      flat: 0.8,
      seed: 5,
    }),
    burst({ count: 14, start: 0.03, seconds: 0.75, speed: 950, size: 15, flat: 0.8, seed: 8 }),
    strokes({
      count: 18,
      start: 0.02,
      seconds: 0.34,
      from: 128,
      to: 188,
      width: 8,
      flat: 0.68,
    }),
    beams({ count: 12, radius: 195, strength: 0.45 }, 0.65),
    flash({ start: 0, seconds: 0.4, radius: 175, strength: 0.6, flat: 0.6 }),
  ),
  game_score_excellent: praise(
    glints([
      [-164, -84, 20, 0.1],
      [158, -92, 25, 0.18],
      [146, 92, 17, 0.3],
      [-140, 104, 21, 0.26],
      [30, -136, 16, 0.36],
      [-48, 134, 14, 0.44],
    ]),
    burst({
      count: 6,
      start: 0.05,
      seconds: 0.8,
      speed: 900,
      size: 32,
      make: plumpStar,
      colors: ["#ffb81f", "#ff5a8a"],
      flat: 0.85,
      seed: 5,
    }),
    burst({ count: 16, start: 0.03, seconds: 0.8, speed: 1080, size: 16, flat: 0.85, seed: 12 }),
    Array.from({ length: 8 }, (_, index) =>
      streamer({
        angle: ((index + 0.5) / 8) * 2 * Math.PI,
        from: 60,
        to: index % 2 ? 175 : 195,
        start: 0.04 + 0.02 * (index % 3),
        seconds: 0.72,
        width: 6,
        color: candies[(index * 5) % 6],
        flat: 0.88,
      }),
    ),
    beams({ count: 14, radius: 205, strength: 0.55 }, 0.75),
    flash({ start: 0, seconds: 0.45, radius: 190, strength: 0.7, flat: 0.7 }),
  ),
};
