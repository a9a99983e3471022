/*
 * Draws plants whose blossoms are passed in as functions: upright stalks, curved arches and a
 * water plant. A `stage` from 0 to 3 picks sizes and parts from small tables, and the blossom
 * itself is drawn in the last stage. `stalks` and `arches` wrap their drawing in `fromSprout` and
 * share the leaf helpers, while `afloat` takes the stage directly. The pieces are joined from back
 * to front.
 */
import { tone } from "../kit/colors.mjs";
import { ellipse, path } from "../kit/drawing.mjs";
import { bud } from "./blossoms.mjs";
import { BLOOM, fromSprout, GREEN } from "./growth.mjs";
import { along, ball, bough, inked, leaf, stem, turned } from "./parts.mjs";

/** Stems with one blossom each: [x, height, size]. The first one is in front. */
export const stalks = (
  blossom,
  color,
  {
    stems = [[0, 152, 1.25]],
    leaves = "broad",
    green = GREEN,
    thickness = 5,
    closed = () => bud(color),
  } = {},
) =>
  fromSprout((d, stage) => {
    // The entries for stage 0 are fillers, here and in `arches`. The callback must not run for
    // that stage, because its head below would be undefined and can't be called.
    const grown = [0, 0.5, 0.84, 1][stage];
    const blades = leaves === "long" ? longLeaves(grown, green) : "";
    return (
      blades +
      stems
        .toReversed()
        .map(([x, height, size]) => {
          const [tip, top] = [x * grown, -height * grown];
          // The foot moves by just 15% of the sideways reach and doesn't depend on growth, so
          // several stems rise from nearly one spot and spread as they grow.
          const from = x * 0.15;
          const foliage = leaves === "broad" ? leavesOn(tip, top, from, size, green) : "";
          // The table holds functions and calls the chosen one, so heads of other stages aren't
          // drawn. They run from a green bud through `closed` to the blossom.
          const head = [undefined, () => bud(tone(green, 0.06)), closed, blossom][stage](d);
          const scale = stage === BLOOM ? size : size * [0, 0.5, 0.95][stage];
          return (
            stem(tip, top, { from, width: thickness, color: green }) +
            foliage +
            turned(head, tip, top, x * 0.2, scale)
          );
        })
        .join("") +
      (leaves === "low" ? lowLeaves(grown, green) : "") +
      (leaves === "fans" ? fans(grown, green) : "")
    );
  }, green);

/**
 * Places three leaves along a stem that ends at (x, y), where y is negative. They follow the
 * stem's own curve through `along`, which needs the same `from` as the stem.
 */
function leavesOn(x, y, from, size, green) {
  const sides = [
    [0.3, 24],
    [0.46, 156],
    [0.62, -24],
  ];
  // Leaves take 36% of the stem's height up to 44: a stem of 76 gives 27.4, one of 152 reaches the
  // limit. Blossoms smaller than 0.9 shorten them further.
  const length = Math.min(44, -y * 0.36) * Math.min(1, size + 0.1);
  // The resulting angles are -24, 204 and -48, so the leaves point up to the right, left and
  // right. Each is shorter than the one below: 44, 37.8 and 31.7 at full length.
  return sides
    .map(([share, angle], index) =>
      leaf(
        ...along(x, y, share, from),
        angle < 90 ? angle - 48 + index * 12 : angle + 48,
        length * (1 - index * 0.14),
        {
          color: green,
        },
      ),
    )
    .join("");
}

/** Long leaves that grow out of the soil, like those of bulbs. */
const longLeaves = (grown, green) =>
  [
    [-118, 104],
    [-62, 110],
    [-136, 76],
    [-44, 72],
  ]
    .map(([angle, length]) => leaf(0, 2, angle, length * (0.35 + 0.65 * grown), { color: green, width: 17 }))
    .join("");

/** Leaves on the ground around the stem. */
const lowLeaves = (grown, green) =>
  [-168, -12, -142, -38, -112, -68]
    .map((angle) => leaf(0, 0, angle, 46 * (0.5 + 0.5 * grown), { color: green, width: 22, kind: "round" }))
    .join("");

/** Palmate leaves, each on its own stalk. */
const fans = (grown, green) =>
  [
    [-52, 30],
    [52, 33],
    [-25, 18],
    [27, 20],
  ]
    .map(([x, height]) => {
      const [tip, top] = [x * grown, -height * grown];
      // The outer fingers come first and the upright one last, on top. Lengths go from 24 at the
      // sides to 30 in the middle.
      const fingers = [-100, 100, -66, 66, -33, 33, 0].map((angle) =>
        leaf(0, 0, angle - 90, 30 - Math.abs(angle) * 0.06, { color: green, width: 12 }),
      );
      return stem(tip, top, { width: 3, color: green }) + turned(fingers.join(""), tip, top, x * 0.6, grown);
    })
    .join("");

/** Curved stems with a row of hanging blossoms: [reach, height]. */
export const arches = (
  blossom,
  color,
  {
    stems = [
      [74, 168],
      [-66, 146],
    ],
    count = 5,
    size = 1,
    hang = 8,
    green = GREEN,
    leaves = "long",
  } = {},
) =>
  fromSprout((d, stage) => {
    const grown = [0, 0.5, 0.86, 1][stage];
    const arch = ([reach, height]) => {
      const [x, top] = [reach * grown, -height * grown];
      // Start, two control points and end of a cubic curve. The controls lie above the end, so the
      // stem rises and then droops: a height of 168 ends at y -110.9.
      const line = [
        [0, 2],
        [0, top * 1.08],
        [x * 0.5, top * 1.18],
        [x, top * 0.66],
      ];
      const at = (share) => {
        const rest = 1 - share;
        // These are the weights of a cubic Bézier curve, so `at` gives points on the very line
        // that `bough` draws. Halfway they are 1/8, 3/8, 3/8 and 1/8, which puts a reach of 74 at
        // x 23.1.
        const weights = [rest ** 3, 3 * rest ** 2 * share, 3 * rest * share ** 2, share ** 3];
        return [0, 1].map((axis) =>
          line.reduce((sum, point, index) => sum + weights[index] * point[axis], 0),
        );
      };
      const [start, ...rest] = line.map((point) => point.map((value) => value.toFixed(1)).join(" "));
      let markup = bough(`M${start}C${rest.join(" ")}`, 4, green);
      if (stage === 1) return markup;
      for (let index = 0; index < count; index++) {
        // Blossoms hang on the outer half of the curve: five get the shares 0.5, 0.625, 0.75,
        // 0.875 and 1. `count` must be at least 2, or this divides 0 by 0.
        const [cx, cy] = at(0.5 + (0.5 * index) / (count - 1));
        // The scale falls by 0.09 per blossom, to 0.64 for the fifth. It stays above zero up to a
        // `count` of 12.
        const scale = size * (1 - 0.09 * index);
        const content = stage === BLOOM ? blossom(d) : ball(d, 0, 8, 7, color);
        markup +=
          path(`M${cx.toFixed(1)} ${cy.toFixed(1)}v${hang}`, { stroke: green, "stroke-width": 2.4 }) +
          turned(content, cx, cy + hang, 0, scale);
      }
      return markup;
    };
    const foot = leaves === "long" ? longLeaves(grown * 0.9, green) : lowLeaves(grown, green);
    return foot + stems.toReversed().map(arch).join("");
  }, green);

/** Round leaves on the water, and a blossom over them. */
export const afloat = (blossom, color) => (d, stage) => {
  const pad = (x, y, width) =>
    ellipse(x, y, width / 2, width * 0.17, inked(GREEN, 2)) +
    path(`M${x} ${y}L${x + width * 0.34} ${y - width * 0.12}L${x + width * 0.2} ${y - width * 0.155}Z`, {
      fill: tone(GREEN, -0.14),
    }) +
    path(
      `M${x} ${y}L${x - width * 0.34} ${y - width * 0.05}M${x} ${y}L${x - width * 0.1} ${y + width * 0.12}`,
      {
        stroke: tone(GREEN, 0.12),
        "stroke-width": 1.6,
        "stroke-linecap": "round",
      },
    );
  // Listed from back to front, so the wide pad at the front covers the others.
  const places = [
    [0, -6, 44],
    [-42, -2, 62],
    [42, -3, 62],
    [0, 4, 70],
  ].slice(0, [1, 2, 4, 4][stage]);
  const tall = [0, 0, 62, 84][stage];
  const small = stage === BLOOM ? stem(48, -50, { from: 20 }) + turned(bud(color), 48, -50, 10, 0.8) : "";
  const head = stage === BLOOM ? turned(blossom(d), 0, -tall, 0, 1.35) : turned(bud(color), 0, -tall, 0, 1.1);
  const water = ellipse(0, -5, 45, 7.5, { fill: "#5cc0ee" });
  // The pads come last to hide where the stems enter the water. `head` is left out before stage 2,
  // when `tall` is still 0.
  return (
    water + small + (stage < 2 ? "" : stem(0, -tall) + head) + places.map((place) => pad(...place)).join("")
  );
};
