/*
 * Two celebration animations, each made of one part moved to the middle of its canvas, so that all
 * positions within are offsets from there. Bursts are seeded and look the same on each run. The
 * effects are listed from front to back: twinkles and flying pieces before the rays, flash and
 * waves that shine behind them. Each effect has to end before its animation does: the latest scrap
 * of paper in `bestScore` is gone by 0.12 + 0.04 + 2.2 = 2.36 of 2.5 seconds, and the last
 * streamer in `ribbons` by 0.19 + 1.35 = 1.54 of 1.8.
 */
import { burst, candies, flash, paper, plumpStar, rays, streamer, twinkle, wave } from "./effects.mjs";
import { animation, keys, part } from "./motion.mjs";

/**
 * The size only sets the middle, here (375, 670). Radii and speeds are in pixels and don't scale
 * with it.
 */
const width = 750;
/**
 * Half of it, 670, leaves room for the waves' radius of 620, which does run past the sides.
 */
const height = 1340;

/** Covers the whole page, around the badge of an all-time best in the middle. */
export const bestScore = animation({
  width,
  height,
  seconds: 2.5,
  parts: [
    part(
      [
        ...[
          [-250, -190, 34, 0.3],
          [262, -150, 40, 0.5],
          [-290, 170, 30, 0.75],
          [240, 210, 36, 0.95],
          [-120, -320, 28, 1.1],
          [170, -330, 32, 1.35],
          [-230, 330, 26, 1.5],
        ].map(([x, y, radius, start]) => twinkle({ x, y, radius, start, seconds: 0.7 })),
        burst({
          count: 12,
          start: 0.12,
          seconds: 1.9,
          speed: 2100,
          size: 74,
          make: plumpStar,
          colors: ["#ffb81f", "#ff5a8a", "#ffb81f", "#2ab0ff"],
          weight: 1500,
          seed: 4,
        }),
        burst({ count: 34, start: 0.1, seconds: 2.1, speed: 2500, size: 30, weight: 1300, seed: 9 }),
        burst({
          count: 22,
          start: 0.12,
          seconds: 2.2,
          speed: 2300,
          size: 30,
          make: paper,
          weight: 800,
          seed: 21,
        }),
        rays({
          count: 18,
          radius: 520,
          strength: 0.6,
          turn: keys([0.05, 0, "out"], [2.4, 70]),
          scale: keys([0.05, 0.1, "back"], [0.45, 1, "soft"], [2.4, 1.1]),
          fade: keys([0.05, 0, "linear"], [0.15, 1, "linear"], [1.5, 0.9, "soft"], [2.3, 0]),
        }),
        flash({ start: 0.05, seconds: 2.2, radius: 430, strength: 0.9 }),
        wave({ start: 0.1, seconds: 0.7, radius: 620, strength: 0.3 }),
        wave({ start: 0.26, seconds: 0.8, radius: 620, strength: 0.18 }),
      ],
      { at: [width / 2, height / 2] },
    ),
  ],
});

/** Streamers that shoot out from behind the badge of any new best. */
export const ribbons = animation({
  width: 444,
  height: 444,
  seconds: 1.8,
  parts: [
    part(
      [
        burst({
          count: 20,
          start: 0.1,
          seconds: 1.3,
          speed: 760,
          size: 16,
          weight: 500,
          flat: 0.9,
          seed: 14,
        }),
        Array.from({ length: 14 }, (_, index) =>
          streamer({
            angle: ((index + 0.5) / 14) * 2 * Math.PI,
            from: index % 2 ? 90 : 60,
            to: index % 2 ? 178 : 208,
            start: 0.1 + 0.03 * (index % 4),
            seconds: 1.35,
            width: 10,
            swing: 18,
            color: candies[(index * 5) % 6],
          }),
        ),
        flash({ start: 0.05, seconds: 0.8, radius: 200, strength: 0.8 }),
      ],
      { at: [222, 222] },
    ),
  ],
});
