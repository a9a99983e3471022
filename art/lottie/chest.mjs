/*
 * Draws a chest on a grid of 90 by 90 and animates it in a loop. The drawing functions take `d`,
 * which makes the gradients, and return markup for `picture`. Parts are listed from front to back,
 * so lock, band, lid and body hide the lower ends of treasure and lining. From `opens` on, the lid
 * flattens towards its top edge while lining and treasure rise from the rim, and `closes` reverses
 * this. The whole chest shrinks meanwhile to make room for coins and light. Everything must be
 * back in its first state by 2.4 seconds, or the loop would jump.
 */
import { tone } from "../kit/colors.mjs";
import { box, circle, group, path } from "../kit/drawing.mjs";
import { coin, star } from "../kit/things.mjs";
import { flash, rays, toss, twinkle } from "./effects.mjs";
import { animation, keys, part } from "./motion.mjs";
import { picture } from "./picture.mjs";

/**
 * The straps are mirrored across this width; the paths and the many 45s for the middle have to
 * match it.
 */
const side = 90;
const violet = "#8b45f2";
/**
 * Borders are larger shapes below the coloured ones, 2.5 wide at the sides of body and lid.
 */
const dark = "#2e0b66";
const rim = "#7a3a05";
/**
 * `top` and `bottom` are heights in the chest, not in the shape. Straps of lid and body share 8 to
 * 84, so their shading continues from one to the other.
 */
const gold = (d, top, bottom) =>
  d.sweep(
    [
      [0, "#fff0a0"],
      [0.4, "#ffc933"],
      [1, "#f08f14"],
    ],
    [0, top, 0, bottom],
  );

/** Both straps over one half of the chest, cut along its outline; `halfAt` draws the left one between two sides. */
const straps = (d, halfAt) => {
  // The gold is 1.6 narrower on both sides, which leaves the brown edges visible.
  const left = path(halfAt(13, 23), { fill: rim }) + path(halfAt(14.6, 21.4), { fill: gold(d, 8, 84) });
  // Maps x to 90 - x, so the strap from 13 to 23 appears again from 67 to 77.
  return left + group(left, { transform: `translate(${side} 0) scale(-1 1)` });
};

const lidOutline = "M7 44V33A24 24 0 0 1 31 9H59A24 24 0 0 1 83 33V44Z";
/**
 * The height of the lid's rounded left corner, a circle of radius 24 around (31, 33): at 13 it is
 * 33 - √252, about 17.1. Only for x from 7 to 31; further left the root is NaN.
 */
const lidTopAt = (x) => 33 - Math.sqrt(24 ** 2 - (31 - x) ** 2);
/**
 * The same for the body's lower corner, around (17.5, 73). From 17.5 on the minimum is 0, which
 * gives the flat bottom at 82.
 */
const footAt = (x) => 73 + Math.sqrt(9 ** 2 - Math.min(0, x - 17.5) ** 2);

/** The chest of the picture `reward_box`, in the parts that move separately. */
const body = (d) =>
  box(6, 40, 78, 45, 11, { fill: dark }) +
  box(8.5, 40, 73, 42, 9, {
    fill: d.linear([
      [0, tone(violet, -0.12)],
      [0.4, violet],
      [1, tone(violet, -0.14)],
    ]),
  }) +
  straps(d, (from, to) => `M${from} 42V${footAt(from)}A9 9 0 0 0 17.5 82H${to}V42Z`);

/**
 * Reaches from 38 to 48.5 and so covers the seam, where the lid ends at 44 and the body begins at
 * 40.
 */
const band = (d) =>
  box(3.5, 38, 83, 10.5, 4, { fill: rim }) + box(5, 38.5, 80, 7.6, 3, { fill: gold(d, 38.5, 46.1) });

const lid = (d) =>
  path(lidOutline, { fill: dark, stroke: dark, "stroke-width": 5 }) +
  path(lidOutline, {
    fill: d.linear([
      [0, tone(violet, 0.18)],
      [0.5, violet],
      [1, tone(violet, -0.1)],
    ]),
  }) +
  path("M29 15H50", { stroke: "#ffffff", "stroke-width": 3.6, opacity: 0.75 }) +
  straps(d, (from, to) => `M${from} 44V${lidTopAt(from)}A24 24 0 0 1 ${to} ${lidTopAt(to)}V44Z`);

/**
 * Radii shrink along with the insets, from 20 to 18.5 for the outer two, so that the border keeps
 * its width around the corners.
 */
const lining = (d) =>
  path("M5 42V28A20 20 0 0 1 25 8H65A20 20 0 0 1 85 28V42Z", { fill: rim }) +
  path("M6.5 42V28A18.5 18.5 0 0 1 25 9.5H65A18.5 18.5 0 0 1 83.5 28V42Z", {
    fill: gold(d, 8, 30),
  }) +
  path("M11 42V29A14.5 14.5 0 0 1 25.5 14.5H64.5A14.5 14.5 0 0 1 79 29V42Z", {
    fill: d.linear([
      [0, "#3a1180"],
      [1, "#8a3f6a"],
    ]),
  });

/**
 * The gold sits 1 higher than the brown disc, whose edge is thus thicker below: 2.6 instead of
 * 0.6.
 */
const lock = (d) =>
  circle(45, 45, 15, { fill: rim }) +
  circle(45, 44, 13.4, { fill: gold(d, 30.6, 57.4) }) +
  star(d, 45, 44, 10, "#ff5a5f");

/**
 * Later coins cover earlier ones, so the middle one is in front.
 */
const treasure = (d) =>
  coin(d, 24, 36, 9) + coin(d, 66, 36, 9) + coin(d, 38, 32, 10) + coin(d, 53, 33, 10) + coin(d, 45, 39, 9);

const opens = 0.2;
/**
 * The last coin starts at 1.2 and flies for 0.78 seconds, so it is gone just when the lid starts
 * to fall.
 */
const closes = 1.98;

/** Runs through the values while the chest opens, and back while it closes. */
const opening = (shut, open, curve = "soft") =>
  keys([opens, shut, curve], [opens + 0.14, open], [closes, open, "in"], [closes + 0.12, shut]);

/**
 * Angle in degrees, where -90 is straight up, then speed and start. No start may precede `opens`,
 * or coins would fly from a shut chest.
 */
const fountain = [
  [-111, 330, 0.24],
  [-68, 345, 0.28],
  [-92, 370, 0.36],
  [-118, 310, 0.62],
  [-64, 330, 0.8],
  [-99, 360, 1],
  [-76, 340, 1.2],
];

/** The chest ducks, springs open, scatters coins and snaps shut again, in a loop. */
export const chest = animation({
  width: side,
  height: side,
  seconds: 2.4,
  parts: [
    part(
      [
        part(picture(lock), {
          at: [45, 45],
          anchor: [45, 45],
          scale: keys([opens, 1, "back"], [opens + 0.2, 0.86], [closes, 0.86, "back"], [closes + 0.2, 1]),
        }),
        picture(band),
        part(picture(lid), { at: [45, 8], anchor: [45, 8], scale: opening([1, 1], [0.97, 0], "linear") }),
        picture(body),
        fountain.map(([degrees, speed, start], index) =>
          toss(
            picture((d) => (index % 3 === 1 ? star(d, 0, 0, 8, "#ff5a8a") : coin(d, 0, 0, 7))),
            {
              x: 45 + (index % 3) * 6 - 6,
              y: 34,
              angle: (degrees * Math.PI) / 180,
              speed,
              start,
              seconds: 0.78,
              weight: 900,
              brake: 2,
              spin: index % 2 ? 90 : -90,
            },
          ),
        ),
        part(picture(treasure), { at: [45, 42], anchor: [45, 42], scale: opening([0.9, 0], [1, 1], "back") }),
        part(picture(lining), {
          at: [45, 41],
          anchor: [45, 41],
          scale: opening([0.97, 0], [1, 1], "linear"),
        }),
      ],
      {
        at: [45, 84],
        anchor: [45, 84],
        scale: keys(
          [0, [1, 1]],
          [0.16, [1.05, 0.82], "out"],
          [0.34, [0.66, 0.8]],
          [0.48, [0.74, 0.69]],
          [0.6, [0.71, 0.71]],
          [1.3, [0.72, 0.7]],
          [closes, [0.71, 0.71]],
          [closes + 0.12, [0.78, 0.64], "out"],
          [closes + 0.28, [0.97, 1.03]],
          [2.4, [1, 1]],
        ),
      },
    ),
    twinkle({ x: 18, y: 26, start: 0.5, seconds: 0.5, radius: 8 }),
    twinkle({ x: 74, y: 20, start: 0.9, seconds: 0.5, radius: 9 }),
    twinkle({ x: 24, y: 16, start: 1.35, seconds: 0.5, radius: 7 }),
    part(
      [
        rays({
          count: 12,
          radius: 45,
          strength: 0.8,
          turn: keys([opens, 0, "linear"], [2.2, 60]),
          scale: keys([opens, 0.2, "back"], [opens + 0.3, 1], [closes, 1, "in"], [closes + 0.15, 0.3]),
          fade: keys([opens, 0, "linear"], [opens + 0.1, 1], [closes, 1], [closes + 0.15, 0]),
        }),
        flash({ start: opens, seconds: 1.2, radius: 44, strength: 1 }),
      ],
      { at: [45, 45] },
    ),
  ],
});
