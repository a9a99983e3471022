import { seededRandom } from "./dice.mjs";
import { candies, crumb, flash, paper, plumpStar, streamer, toss } from "./effects.mjs";
import { animation, part } from "./motion.mjs";

const width = 750;
const height = 1500;

const things = [paper, paper, crumb, paper, paper, paper, plumpStar];
const sizes = [38, 42, 30, 36, 40, 34, 62];

/** One party popper at the page's edge, shooting up and inwards. */
function popper({ x, y, side, start, count, seed }) {
  const random = seededRandom(seed);
  const scraps = Array.from({ length: count }, (_, index) => {
    const kind = index % things.length;
    const color = kind === 6 ? "#ffb81f" : candies[(index * 7) % 6];
    return toss(things[kind](color, sizes[kind] * (0.8 + 0.4 * random())), {
      x,
      y,
      angle: (-66 - 30 * (random() - 0.5) * 1.5) * (Math.PI / 180),
      speed: 1500 + 3300 * random() ** 0.8,
      start: start + 0.09 * random(),
      seconds: 1.9 + 0.7 * random(),
      weight: 1900,
      brake: 3.1,
      spin: (random() < 0.5 ? -1 : 1) * (200 + 420 * random()),
      flips: things[kind] === paper ? 5 : 0,
      pieces: 3,
    });
  });
  const curls = [-84, -70, -57, -44].map((degrees, index) =>
    part(
      [
        streamer({
          angle: (degrees * Math.PI) / 180,
          from: 40,
          to: 420 + 130 * (index % 2),
          start: start + 0.02 * index,
          seconds: 1.1,
          width: 13,
          waves: 3.5,
          swing: 34,
          color: candies[(index * 2 + seed) % 6],
        }),
      ],
      { at: [x, y] },
    ),
  );
  const puff = part([flash({ start, seconds: 0.5, radius: 210, strength: 1 })], { at: [x, y] });
  const popped = [...scraps, ...curls, puff];
  return part(popped, side === "right" ? { at: [width, 0], scale: [-1, 1] } : {});
}

/** Two poppers, one after the other, and a shower of paper over the page. */
export const celebrate = animation({
  width,
  height,
  seconds: 2.8,
  parts: [
    popper({ x: 20, y: 1120, side: "left", start: 0.03, count: 42, seed: 5 }),
    popper({ x: 20, y: 1120, side: "right", start: 0.21, count: 42, seed: 16 }),
  ],
});
