/*
 * Each popper throws 42 seeded scraps, and adds a few streamers and a puff of light at its muzzle.
 * The right one is the same construction with another seed, mirrored at the page's right edge. The
 * last scrap may start at 0.21 + 0.09 and fly for 2.6 seconds, which just fits into the 2.9 of the
 * animation.
 */
import { seededRandom } from "../kit/random.mjs";
import { candies, crumb, flash, paper, plumpStar, streamer, toss } from "./effects.mjs";
import { animation, part } from "./motion.mjs";

const width = 750;

/**
 * In page coordinates for the left popper; mirrored, its x of 20 becomes 730.
 */
const muzzle = { x: 20, y: 1120 };

/** The things that fly out of a party popper, in turn. */
const filling = [
  { make: paper, size: 38, flips: 5 },
  { make: paper, size: 42, flips: 5 },
  { make: crumb, size: 30, flips: 0 },
  { make: paper, size: 36, flips: 5 },
  { make: paper, size: 40, flips: 5 },
  { make: paper, size: 34, flips: 5 },
  { make: plumpStar, size: 62, flips: 0 },
];

/** A party popper at the page's left edge, shooting up and inwards. */
function popper({ start, seed }) {
  // Each scrap draws seven numbers in a fixed order, so an added or moved call changes all later
  // scraps.
  const random = seededRandom(seed);
  // Angles lie between -88.5 and -43.5 degrees, so nothing flies outwards.
  const scraps = Array.from({ length: 42 }, (_, index) => {
    const { make, size, flips } = filling[index % filling.length];
    const color = make === plumpStar ? "#ffb81f" : candies[(index * 7) % 6];
    return toss(make(color, size * (0.8 + 0.4 * random())), {
      ...muzzle,
      angle: (-66 - 45 * (random() - 0.5)) * (Math.PI / 180),
      speed: 1500 + 3300 * random() ** 0.8,
      start: start + 0.09 * random(),
      seconds: 1.9 + 0.7 * random(),
      weight: 1900,
      brake: 3.1,
      spin: (random() < 0.5 ? -1 : 1) * (200 + 420 * random()),
      flips,
      pieces: 3,
    });
  });
  const curls = [-84, -70, -57, -44].map((degrees, index) =>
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
  );
  const puff = flash({ start, seconds: 0.5, radius: 210, strength: 1 });
  // The scraps already start at the muzzle; only curls and puff, drawn around the origin, have to
  // be moved there.
  return [scraps, part([curls, puff], { at: [muzzle.x, muzzle.y] })];
}

/** Two poppers, one after the other, and a shower of paper over the page. */
export const celebrate = animation({
  width,
  height: 1500,
  seconds: 2.9,
  parts: [
    popper({ start: 0.03, seed: 5 }),
    part(popper({ start: 0.21, seed: 16 }), { at: [width, 0], scale: [-1, 1] }),
  ],
});
