import { tone } from "../kit/colors.mjs";
import { box, circle } from "../kit/drawing.mjs";
import { glow as softLight, sparkle as glint, star } from "../kit/things.mjs";
import { seededRandom } from "./dice.mjs";
import { follow, keys, part, still } from "./motion.mjs";
import { curvesOf, gradient, picture, rgb } from "./picture.mjs";

/** The small things that our animations are made of. They sit around the origin until somebody moves them. */

export const candies = ["#ff4257", "#ff8a1c", "#ffc91c", "#2fc64a", "#1ea2ff", "#a04dff"];

/** A crumb of a block: a tiny brick in the light of the large ones. */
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

/** A light that swells up and dies away. */
export const flash = ({ start, seconds, radius, color, strength = 1, flat = 1 }) =>
  part(picture((d) => softLight(d, 0, 0, radius, color, strength)), {
    scale: keys([start, [0.2, 0.2 * flat], "out"], [start + seconds * 0.3, [1, flat], "linear"], [start + seconds, [1.12, 1.12 * flat]]),
    fade: keys([start, 0, "out"], [start + seconds * 0.12, 1], [start + seconds, 0]),
  });

/** A soft wave of light that runs outwards. */
export const wave = ({ start, seconds, radius, color, flat = 1 }) =>
  part(
    picture((d) =>
      circle(0, 0, radius, {
        fill: d.radial([
          [0.55, color, 0],
          [0.8, color, 0.3],
          [0.9, color, 0.36],
          [1, color, 0],
        ]),
      }),
    ),
    {
      scale: keys([start, [0.1, 0.1 * flat], "out"], [start + seconds, [1, flat]]),
      fade: keys([start, 1, "in"], [start + seconds, 0]),
    },
  );

/** Short strokes around a blow, as a comic draws them. */
export function strokes({ count, start, seconds, from, to, width, color, flat = 1, seed = 1 }) {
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
        ty: "st",
        c: still(rgb(color)),
        o: still(100),
        w: keys([start, 0, "out"], [start + seconds * 0.25, width, "in"], [start + seconds, 0]),
        lc: 2,
        lj: 2,
      },
    ],
    { scale: keys([start, 0.45, "out"], [start + seconds, 1.1]) },
  );
}

/** A glint that opens, turns a little and closes. */
export const twinkle = ({ x, y, start, seconds, radius, color = "#ffcf3a" }) =>
  part(picture(() => glint(0, 0, radius, { fill: color }) + glint(0, 0, radius * 0.55)), {
    at: [x, y],
    scale: keys([start, 0, "back"], [start + seconds * 0.4, 1, "in"], [start + seconds, 0]),
    turn: keys([start, -20, "out"], [start + seconds, 25]),
  });

/** Where something thrown is after some time: the air brakes it, its weight pulls it down. */
const thrown = (speed, brake) => (time) => (speed * (1 - Math.exp(-brake * time))) / brake;

/** Things that burst from the middle, tumble and shrink away: crumbs of blocks if nothing else is given. */
export function burst({
  count,
  start,
  seconds,
  speed,
  size,
  make = crumb,
  colors = candies,
  fall = 300,
  brake = 4,
  flat = 1,
  from = 0,
  seed = 1,
}) {
  const random = seededRandom(seed);
  return Array.from({ length: count }, (_, index) => {
    const angle = ((index + 0.7 * random()) / count) * 2 * Math.PI;
    const force = speed * (index % 2 ? 0.5 + 0.3 * random() : 0.85 + 0.35 * random());
    const begin = start + 0.04 * random();
    const life = seconds * (0.78 + 0.22 * random());
    const x = thrown(force * Math.cos(angle), brake);
    const y = thrown(force * Math.sin(angle) * flat, brake);
    const side = size * (0.7 + 0.6 * random());
    const spin = (random() < 0.5 ? -1 : 1) * (160 + 260 * random());
    return part(make(colors[index % colors.length], side), {
      x: follow((time) => from * Math.cos(angle) + x(time), begin, life),
      y: follow((time) => from * flat * Math.sin(angle) + y(time) + (fall * time * time) / 2, begin, life),
      turn: keys([begin, 360 * random(), "out"], [begin + life, spin]),
      scale: keys([begin, 0, "out"], [begin + 0.06, 1, "linear"], [begin + life * 0.6, 1, "in"], [begin + life, 0]),
    });
  });
}

/** A plump star, as on the coins. */
export const plumpStar = (color, size) => picture((d) => star(d, 0, 0, size / 2, color));

/** A paper streamer that unrolls along a wavy way outwards, and follows its own tip until it is gone. */
export function streamer({ angle, from, to, start, seconds, width, color, waves = 2.5, swing = 12, flat = 1 }) {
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
  const line = (tint, share) => ({ ty: "st", c: still(rgb(tint)), o: still(100), w: still(width * share), lc: 2, lj: 2 });
  return part([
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
  ]);
}

/** Beams of light that turn around the middle. Every second one is short. */
export function rays({ count, radius, inner = 0, color, strength = 0.6, width = 0.5, turn, scale, fade }) {
  const beam = (angle, reach, half) => {
    const point = (distance, side) => `${distance * Math.cos(angle + side)} ${distance * Math.sin(angle + side)}`;
    return `M${point(inner, -half * 0.4)}L${point(reach, -half)}L${point(reach, half)}L${point(inner, half * 0.4)}Z`;
  };
  const half = (width * Math.PI) / count;
  const beams = Array.from({ length: count }, (_, index) =>
    beam((index * 2 * Math.PI) / count, index % 2 ? radius * 0.8 : radius, index % 2 ? half * 0.7 : half),
  );
  return part(
    [
      curvesOf(beams.join("")),
      {
        ty: "gf",
        t: 2,
        s: still([0, 0]),
        e: still([radius, 0]),
        ...gradient([
          [0, color, strength],
          [0.35, color, strength * 0.75],
          [1, color, 0],
        ]),
        o: still(100),
      },
    ],
    { turn, scale, fade },
  );
}
