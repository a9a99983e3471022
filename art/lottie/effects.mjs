import { tone } from "../kit/colors.mjs";
import { box, circle } from "../kit/drawing.mjs";
import { seededRandom } from "../kit/random.mjs";
import { sparkle as glint, star } from "../kit/things.mjs";
import { skins } from "../pictures/skins.mjs";
import { follow, keys, part, still } from "./motion.mjs";
import { curvesOf, gradient, picture, rgb } from "./picture.mjs";

/** The small parts of our animations, drawn around the origin. */

/** The blocks of the default skin. */
export const candies = skins.colorful.colors;

/** A fragment of a block: a tiny brick with the same light as the large ones. */
export const crumb = (color, size) =>
  picture(
    (d) =>
      box(-size / 2, -size / 2, size, size, size * 0.28, { fill: tone(color, -0.2) }) +
      box(-size / 2, -size / 2, size, size * 0.86, size * 0.28, {
        fill: d.linear([
          [0, tone(color, 0.2)],
          [0.3, tone(color, 0.06)],
          [1, color],
        ]),
      }),
  );

/** The colour of light, which works on dark and on light boards. */
const warmLight = (strength) =>
  [
    [0, "#ffffff", 1],
    [0.25, "#fff1dc", 0.8],
    [0.5, "#ffdcc0", 0.45],
    [0.72, "#ffc9b4", 0.18],
    [0.88, "#ffbfae", 0.05],
    [1, "#ffbfae", 0],
  ].map((/** @type {any} */ [place, color, opacity]) => [place, color, strength * opacity]);

/** A scrap of coloured paper. */
export const paper = (color, size) =>
  picture(() => box(-size / 2, -size * 0.3, size, size * 0.6, size * 0.14, { fill: color }));

/** A glow that grows and fades. */
export const flash = ({ start, seconds, radius, strength, flat = 1 }) =>
  part(
    picture((d) => circle(0, 0, radius, { fill: d.radial(warmLight(strength)) })),
    {
      scale: keys(
        [start, [0.2, 0.2 * flat], "out"],
        [start + seconds * 0.3, [1, flat], "linear"],
        [start + seconds, [1.1, 1.1 * flat]],
      ),
      fade: keys([start, 0, "out"], [start + seconds * 0.12, 1, "soft"], [start + seconds, 0]),
    },
  );

/** A soft ring of light that expands. */
export const wave = ({ start, seconds, radius, strength = 0.35, flat = 1 }) =>
  part(
    picture((d) =>
      circle(0, 0, radius, {
        fill: d.radial([
          [0.6, "#ffe2d0", 0],
          [0.86, "#fff0e4", strength],
          [1, "#ffe2d0", 0],
        ]),
      }),
    ),
    {
      scale: keys([start, [0.1, 0.1 * flat], "out"], [start + seconds, [1, flat]]),
      fade: keys([start, 1, "in"], [start + seconds, 0]),
    },
  );

/** Short lines around an impact, as in comics. */
export function strokes({ count, start, seconds, from, to, width, flat = 1, seed = 1 }) {
  const random = seededRandom(seed);
  const lines = Array.from({ length: count }, (_, index) => {
    const angle = ((index + 0.5 + 0.25 * random()) / count) * 2 * Math.PI;
    const end = to * (0.85 + 0.15 * random());
    const point = (reach) => `${reach * Math.cos(angle)} ${reach * flat * Math.sin(angle)}`;
    return `M${point(from + (end - from) * 0.35 * random())}L${point(end)}`;
  });
  return part(
    [
      curvesOf(lines.join("")),
      {
        ty: "gs",
        t: 2,
        s: still([0, 0]),
        e: still([to, 0]),
        ...gradient([
          [0.4, "#fffbe6"],
          [0.75, "#ffdc5e"],
          [1, "#ff9d3d"],
        ]),
        o: still(100),
        w: keys([start, 0, "out"], [start + seconds * 0.25, width, "in"], [start + seconds, 0]),
        lc: 2,
        lj: 2,
      },
    ],
    { scale: keys([start, 0.45, "out"], [start + seconds, 1.1]) },
  );
}

/** A sparkle that appears, rotates a little and disappears. */
export const twinkle = ({ x, y, start, seconds, radius }) =>
  part(
    picture(() => glint(0, 0, radius, { fill: "#ffcf3a" }) + glint(0, 0, radius * 0.55)),
    {
      at: [x, y],
      scale: keys([start, 0, "back"], [start + seconds * 0.4, 1, "in"], [start + seconds, 0]),
      turn: keys([start, -20, "out"], [start + seconds, 25]),
    },
  );

/**
 * Throws something, with air resistance and gravity, until it shrinks away. Speeds are in
 * pixels a second, angles in radians, clockwise from the right.
 */
export function toss(
  items,
  { x = 0, y = 0, angle, speed, start, seconds, weight, brake, spin, flips = 0, pieces = 2 },
) {
  const flown = (time) => (1 - Math.exp(-brake * time)) / brake;
  const across = (time) => x + speed * Math.cos(angle) * flown(time);
  const down = (time) => y + speed * Math.sin(angle) * flown(time) + (weight / brake) * (time - flown(time));
  const turning = Array.from({ length: flips }, (_, index) => [
    start + 0.06 + ((index + 1) * (seconds * 0.8)) / (flips + 1),
    [1, index % 2 ? 1 : -0.9],
  ]);
  return part(items, {
    x: follow(across, start, seconds, pieces),
    y: follow(down, start, seconds, pieces),
    turn: keys([start, 0, "out"], [start + seconds, spin]),
    scale: keys(
      [start, [0, 0], "out"],
      [start + 0.06, [1, 1]],
      ...turning,
      [start + seconds * 0.8, [1, flips % 2 ? -1 : 1], "in"],
      [start + seconds, [0, 0]],
    ),
  });
}

/** Things that burst from the middle in all directions: by default, fragments of blocks. */
export function burst({
  count,
  start,
  seconds,
  speed,
  size,
  make = crumb,
  colors = candies,
  weight = 900,
  flat = 1,
  seed,
}) {
  const random = seededRandom(seed);
  return Array.from({ length: count }, (_, index) => {
    const way = ((index + 0.7 * random()) / count) * 2 * Math.PI;
    // Every second one is slower, so that there are some near the middle, too.
    const force = speed * (index % 2 ? 0.5 + 0.3 * random() : 0.85 + 0.35 * random());
    const [across, down] = [force * Math.cos(way), force * flat * Math.sin(way)];
    return toss(make(colors[index % colors.length], size * (0.7 + 0.6 * random())), {
      angle: Math.atan2(down, across),
      speed: Math.hypot(across, down),
      start: start + 0.04 * random(),
      seconds: seconds * (0.78 + 0.22 * random()),
      weight,
      brake: 4,
      spin: (random() < 0.5 ? -1 : 1) * (160 + 260 * random()),
    });
  });
}

/** A plump star, as on the coins. */
export const plumpStar = (color, size) => picture((d) => star(d, 0, 0, size / 2, color));

/** A paper streamer that unrolls outwards along a wavy path, and then disappears along it. */
export function streamer({
  angle,
  from,
  to,
  start,
  seconds,
  width,
  color,
  waves = 2.5,
  swing = 12,
  flat = 1,
}) {
  const steps = Math.round(waves * 2);
  const turned = (along, aside) => {
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
    return `${along * cos - aside * sin} ${flat * (along * sin + aside * cos)}`;
  };
  const step = (to - from) / steps;
  const bends = Array.from({ length: steps }, (_, index) => {
    const aside = (index % 2 ? -1 : 1) * swing * (0.6 + (0.8 * index) / steps);
    return `Q${turned(from + (index + 0.5) * step, aside)} ${turned(from + (index + 1) * step, 0)}`;
  });
  const line = (tint, share) => ({
    ty: "st",
    c: still(rgb(tint)),
    o: still(100),
    w: still(width * share),
    lc: 2,
    lj: 2,
  });
  return part(
    [
      curvesOf(`M${turned(from, 0)}${bends.join("")}`),
      {
        ty: "tm",
        s: keys([start + seconds * 0.22, 0, "soft"], [start + seconds, 100]),
        e: keys([start, 0, "out"], [start + seconds * 0.7, 100]),
        o: still(0),
        m: 1,
      },
      line(tone(color, 0.16), 0.4),
      line(color, 1),
    ],
    {},
  );
}

/** Beams of light around the middle, alternately broad and narrow. */
export function rays({ count, radius, strength, turn, scale, fade }) {
  const point = (angle) => `${radius * Math.cos(angle)} ${radius * Math.sin(angle)}`;
  const beams = Array.from({ length: count }, (_, index) => {
    const angle = (index * 2 * Math.PI) / count;
    const half = (index % 2 ? 0.3 : 0.54) * (Math.PI / count);
    return `M0 0L${point(angle - half)}L${point(angle + half)}Z`;
  });
  const light = gradient(warmLight(strength));
  return part(
    [
      curvesOf(beams.join("")),
      { ty: "gf", t: 2, s: still([0, 0]), e: still([radius, 0]), ...light, o: still(100) },
    ],
    { turn, scale, fade },
  );
}
