/*
 * One seeded effect around the middle of a square, listed from front to back, with the stars first
 * and the glow last. The quick strokes and the wave mark the impact, while the rays turn until the
 * very end at 1.8 seconds, by which time they have faded.
 */
import { burst, flash, plumpStar, rays, strokes, wave } from "./effects.mjs";
import { animation, keys, part } from "./motion.mjs";

/**
 * Half of it is the radius of wave and rays, so they just touch the edges.
 */
const side = 300;

/** Stars and light burst from behind the luck wheel when it lands on a big prize. */
export const bigTaskReward = animation({
  width: side,
  height: side,
  seconds: 1.8,
  parts: [
    part(
      [
        burst({
          count: 16,
          start: 0.05,
          seconds: 1.3,
          speed: 820,
          size: 22,
          make: plumpStar,
          colors: ["#ffb81f", "#ff5a7a", "#35b4ff", "#7be04a"],
          weight: 420,
          seed: 11,
        }),
        strokes({ count: 18, start: 0, seconds: 0.5, from: 70, to: 148, width: 6, seed: 4 }),
        wave({ start: 0, seconds: 0.7, radius: 150, strength: 0.6 }),
        rays({
          count: 18,
          radius: 150,
          strength: 0.9,
          turn: keys([0, 0, "linear"], [1.8, 50]),
          scale: keys([0, 0.3, "out"], [0.3, 1]),
          fade: keys([0, 0, "linear"], [0.1, 1], [1.3, 0.9, "soft"], [1.8, 0]),
        }),
        flash({ start: 0, seconds: 0.8, radius: 140, strength: 0.9 }),
      ],
      { at: [side / 2, side / 2] },
    ),
  ],
});
