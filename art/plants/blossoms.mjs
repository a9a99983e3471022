/*
 * Draws flower heads as SVG markup in which painting order is the only depth: parts in front are
 * joined last. Petals are built lying along the x axis and then turned into place. Angles are in
 * degrees, and since y grows downwards, -90 points up and 90 down. Flowers that take colours
 * mostly return a second function that does the drawing, but `bud` gives its markup at once, as do
 * `sunflower`, `paradise` and `trap`; `seedHead` takes `d` directly.
 */
import { tone } from "../kit/colors.mjs";
import { circle, ellipse, path, roundLine } from "../kit/drawing.mjs";
import { ball, blade, inked, turned } from "./parts.mjs";

/** Blossoms around the origin, with a radius of about 30. Their stem comes from below. `d` collects their gradients. */

const ring = (count, draw, turn = 0) =>
  Array.from({ length: count }, (_, index) => draw(turn + (360 * index) / count, index)).join("");

/** Petals in rings, the outer one first: [count, length, width, colour, kind]. */
const petals = (layers) =>
  layers
    .map(([count, length, width, color, kind], layer) =>
      ring(
        count,
        (angle) =>
          turned(
            path(blade(length, width, kind), inked(color, 1.5)) +
              path(`M${length * 0.3} 0H${length * 0.66}`, {
                stroke: tone(color, -0.08),
                "stroke-width": 1.4,
                "stroke-linecap": "round",
              }),
            0,
            0,
            angle,
          ),
        -90 + (layer * 180) / count,
      ),
    )
    .join("");

/** The middle of a blossom, with its grains. */
function heart(d, radius, color, grains = 8) {
  // Grains sit at 0.62 of the radius and measure 0.1 of it: for a radius of 10 that is 6.2 and 1,
  // well inside the ball. When `rays` gets no count, undefined passes through to the default of 8,
  // which puts them 45 degrees apart.
  return (
    ball(d, 0, 0, radius, color) +
    ring(grains, (angle) => {
      const turn = (angle * Math.PI) / 180;
      return circle(0.62 * radius * Math.cos(turn), 0.62 * radius * Math.sin(turn), radius * 0.1, {
        fill: tone(color, 0.16),
      });
    })
  );
}

/** Daisies and similar flowers. */
export const rays =
  (layers, /** @type {any} */ [radius, color, grains]) =>
  (d) =>
    petals(layers) + heart(d, radius, color, grains);

/**
 * Both layers have 15 petals, so `petals` turns the second by 180 / 15 = 12 degrees, half the
 * distance between neighbours, and the longer petals behind show in its gaps.
 */
export const sunflower = () =>
  petals([
    [15, 34, 13, "#ffb31a", "pointed"],
    [15, 30, 12, "#ffd02e", "pointed"],
  ]) +
  circle(0, 0, 16, inked("#6b3a16")) +
  ring(12, (angle) => turned(circle(11.5, 0, 1.9, { fill: "#a8642a" }), 0, 0, angle)) +
  ring(7, (angle) => turned(circle(6, 0, 1.8, { fill: "#8a4c1d" }), 0, 0, angle)) +
  circle(0, 0, 2.2, { fill: "#c98335" });

/**
 * The back comes first, then the left and right petals, which are mirror images and must change
 * together. The middle petal covers the place where they meet.
 */
export const tulip = (color) => () =>
  path("M-20 -8C-24 -30 -16 -40 -12 -46C-4 -38 4 -38 12 -46C16 -40 24 -30 20 -8Z", inked(tone(color, -0.1))) +
  path("M0 8C-24 8 -27 -16 -20 -36C-8 -30 0 -16 0 8Z", inked(color)) +
  path("M0 8C24 8 27 -16 20 -36C8 -30 0 -16 0 8Z", inked(color)) +
  path("M0 8C-14 2 -14 -22 0 -42C14 -22 14 2 0 8Z", inked(tone(color, 0.06))) +
  path("M-5 -8C-6 -18 -4 -24 -1 -30", roundLine("#ffffff", 2.6, { opacity: 0.65 }));

/** Nested petals in a spiral. */
export const rose = (color) => () =>
  petals([[5, 30, 34, tone(color, -0.05), "round"]]) +
  petals([[5, 23, 28, color, "round"]]) +
  circle(0, 0, 13, inked(tone(color, 0.04))) +
  path("M-9 1C-9 -9 7 -11 8 -1C9 8 -4 9 -5 1C-5 -5 3 -6 4 0", roundLine(tone(color, -0.2), 2.2)) +
  path("M-20 -14Q-14 -23 -4 -24", roundLine(tone(color, 0.2), 2.6));

/**
 * The inner ring is a `petals` call of its own and so starts upwards again. Turning it by 45, half
 * the distance between four petals, sets it into the gaps. The stamens start at 6 because the ball
 * of radius 7 covers their roots.
 */
export const poppy = (color) => (d) =>
  petals([[4, 33, 44, tone(color, -0.04), "round"]]) +
  turned(petals([[4, 28, 36, color, "round"]]), 0, 0, 45) +
  ring(12, (angle) =>
    turned(
      path("M6 0H13", { stroke: "#2c1630", "stroke-width": 1.6 }) + circle(14, 0, 1.7, { fill: "#2c1630" }),
      0,
      0,
      angle,
    ),
  ) +
  ball(d, 0, 0, 7, "#8aa83c");

/**
 * The ten circles stand about 7.7 apart and are 8.8 across, so they overlap into a frilled edge.
 * The plain disc of 13 then hides their inner outlines.
 */
export const daffodil = (outer, trumpet) => (d) =>
  petals([[6, 34, 22, outer, "pointed"]]) +
  ring(10, (angle) => turned(circle(12.5, 0, 4.4, inked(trumpet)), 0, 0, angle)) +
  circle(0, 0, 13, { fill: trumpet }) +
  circle(0, 1, 8.5, { fill: tone(trumpet, -0.14) }) +
  ball(d, 0, 1, 3, "#ffe66b");

/**
 * Two layers of three give six petals, the second turned by 180 / 3 = 60. The spots start at -90
 * and lie on the petals, while the stamens start at -60, halfway between the petals at -90 and
 * -30.
 */
export const lily = (color, spots) => () =>
  petals([
    [3, 37, 20, tone(color, -0.03), "pointed"],
    [3, 37, 20, color, "pointed"],
  ]) +
  ring(
    6,
    (angle) =>
      [12, 17, 21]
        .map((at, index) => turned(circle(at, (index - 1) * 2.4, 1.2, { fill: spots }), 0, 0, angle))
        .join(""),
    -90,
  ) +
  ring(
    6,
    (angle) =>
      turned(
        path("M0 0Q9 -3 15 0", { fill: "none", stroke: "#d9e68a", "stroke-width": 1.8 }) +
          ellipse(16, 0, 1.8, 3.4, { fill: "#a8470f" }),
        0,
        0,
        angle,
      ),
    -60,
  );

/**
 * The petal at 90 comes last so that it lies over its neighbours at 152 and 28. The orange line is
 * shorter and thinner than the light one and would vanish beneath it in the reverse order.
 */
export const iris = (color, light) => () =>
  [-140, -40].map((angle) => turned(path(blade(35, 26), inked(tone(color, 0.05))), 0, -2, angle)).join("") +
  turned(path(blade(40, 28), inked(tone(color, 0.1))), 0, -2, -90) +
  [152, 28, 90]
    .map((angle) =>
      turned(
        path(blade(34, 27), inked(color)) +
          path("M6 0H21", { stroke: light, "stroke-width": 6, "stroke-linecap": "round" }) +
          path("M9 0H18", { stroke: "#f59a1c", "stroke-width": 2, "stroke-linecap": "round" }),
        0,
        0,
        angle,
      ),
    )
    .join("");

/**
 * Both rings have five petals and start at -90, so each dark mark lies along the middle of a large
 * petal. In one shared `petals` call the second ring would turn by 36 and put the marks between
 * them.
 */
export const hibiscus = (color) => (d) =>
  petals([[5, 36, 38, color, "round"]]) +
  petals([[5, 16, 12, tone(color, -0.16), "pointed"]]) +
  path("M0 0Q8 -8 22 -17", roundLine("#ffe9a8", 4)) +
  [
    [18, -19],
    [23, -14],
    [25, -20],
    [20, -13],
  ]
    .map(([x, y]) => ball(d, x, y, 2.6, "#ffc52e"))
    .join("");

/**
 * Angles come in mirrored pairs that add up to 180: 35 with 145, and -18 with 198.
 */
export const orchid = (color, lip) => (d) =>
  [-90, 35, 145].map((angle) => turned(path(blade(29, 19), inked(tone(color, 0.05))), 0, 0, angle)).join("") +
  [-18, 198].map((angle) => turned(path(blade(31, 38), inked(color)), 0, 0, angle)).join("") +
  path("M-8 2Q0 -4 8 2Q9 11 0 18Q-9 11 -8 2Z", inked(lip)) +
  ball(d, 0, 1, 3.6, "#ffd84a");

/** A pansy, with dark marks like a face. */
export const pansy = (upper, lower) => (d) =>
  [-125, -55].map((angle) => turned(path(blade(31, 36), inked(upper)), 0, 2, angle)).join("") +
  [172, 8, 90]
    .map((angle) =>
      turned(
        path(blade(28, 36), inked(lower)) + path(blade(17, 18), { fill: tone(upper, -0.16) }),
        0,
        0,
        angle,
      ),
    )
    .join("") +
  ball(d, 0, 0, 4.5, "#ffd02e");

/** Small flowers of a few round petals. */
export const floret =
  (color, eye, count = 5) =>
  (d) =>
    ring(count, (angle) => turned(path(blade(15, 16), inked(color, 1.3)), 0, 0, angle), -90) +
    ball(d, 0, 0, 4, eye);

/** A bell that hangs from its stem. */
export const bell = (color) => () =>
  path(
    "M0 -2C-11 -2 -10 12 -15 24Q-10 22 -7 26Q-3 22 0 27Q3 22 7 26Q10 22 15 24C10 12 11 -2 0 -2Z",
    inked(color),
  ) + path("M-5 5Q-6 13 -8 18", roundLine("#ffffff", 2.2, { opacity: 0.7 }));

export const bleedingHeart = (color) => () =>
  path("M0 20C-4 24 -4 30 0 34C4 30 4 24 0 20Z", inked("#ffffff")) +
  path("M0 24C-20 12 -18 -3 -8 -3Q-2 -3 0 3Q2 -3 8 -3C18 -3 20 12 0 24Z", inked(color)) +
  path("M-10 4Q-9 1 -6 1", roundLine("#ffffff", 2.4, { opacity: 0.8 }));

/**
 * The stamens start at y 18 or 20, behind the inner bell, which reaches down to 27. They are
 * painted first so that only their ends hang out.
 */
export const fuchsia = (outer, inner) => () =>
  path("M-2 20V40M3 20V44M7 18V38", { stroke: outer, "stroke-width": 1.6, "stroke-linecap": "round" }) +
  path("M-10 6C-14 18 -12 26 0 27C12 26 14 18 10 6Z", inked(inner)) +
  [155, 125, 55, 25]
    .map((angle) => turned(path(blade(25, 12, "pointed"), inked(outer)), 0, 3, angle))
    .join("") +
  ellipse(0, 1, 5, 8, inked(outer));

export const lotus = (color) => () => {
  const row = (angles, length, width, shade) =>
    angles.map((angle) => turned(path(blade(length, width, "pointed"), inked(shade)), 0, 6, angle)).join("");
  // Rows run from back to front. The front ones are shorter, down to 29 from 44 and more, and get
  // a higher value for `tone`, from -0.05 up to 0.12. Angles that add up to -180, such as -172 and
  // -8, are mirror images.
  return (
    row([-172, -8, -152, -28], 44, 18, tone(color, -0.05)) +
    row([-130, -50, -108, -72], 44, 20, color) +
    row([-90], 46, 22, tone(color, 0.05)) +
    row([-146, -34], 33, 17, tone(color, 0.05)) +
    row([-116, -64], 32, 18, tone(color, 0.09)) +
    row([-90], 29, 18, tone(color, 0.12))
  );
};

/** A bird of paradise flower. */
export const paradise = () =>
  [-112, -88, -64, -40]
    .map((angle, index) =>
      turned(
        path(blade(42 - index * 2, 13, "pointed"), inked(index % 2 ? "#ffb21f" : "#ff8a1c")),
        -4,
        0,
        angle,
      ),
    )
    .join("") +
  turned(path(blade(30, 8, "pointed"), inked("#3e6bea")), 0, 0, -30) +
  path("M-16 2Q8 -10 44 0Q14 14 -12 10Z", inked("#4aa648")) +
  path("M-4 4Q16 -2 34 1", roundLine("#e8506a", 2.4));

/** A dandelion's seed head. */
export const seedHead = (d) =>
  circle(0, 0, 31, {
    fill: d.radial([
      [0, "#ffffff", 0.95],
      [0.75, "#f4f8ff", 0.8],
      [1, "#dfe8ff", 0.4],
    ]),
  }) +
  ring(18, (angle, index) => {
    // With the thread of 6 at their tips, long rays end at 35, beyond the disc of 31, and short
    // ones at 28, inside it. The count of 18 is even, so long and short still alternate where the
    // ring closes.
    const reach = index % 2 ? 29 : 22;
    const threads = [-24, 0, 24]
      .map((turn) =>
        turned(
          path("M0 0H6", { stroke: "#ffffff", "stroke-width": 1.5, "stroke-linecap": "round" }),
          reach,
          0,
          turn,
        ),
      )
      .join("");
    // The threads were turned about the ray's tip, and now they turn with the whole ray, so they
    // need not know its angle.
    return turned(path(`M4 0H${reach}`, { stroke: "#dbe4f7", "stroke-width": 1.1 }) + threads, 0, 0, angle);
  }) +
  ball(d, 0, 0, 5, "#b58a52");

export const trap = () =>
  [-1, 1]
    .map((side) => {
      const teeth = [0, 1, 2, 3, 4].map((index) => {
        const angle = ((-158 + index * 30) * Math.PI) / 180;
        // For side 1 and index 0 the angle is -158 degrees, which gives M-18.5 -7.5L-26.0 -10.9.
        // Only x takes the side, so the other half gets the same teeth mirrored.
        return `M${(side * 20 * Math.cos(angle)).toFixed(1)} ${(20 * Math.sin(angle)).toFixed(1)}L${(side * 28 * Math.cos(angle)).toFixed(1)} ${(29 * Math.sin(angle)).toFixed(1)}`;
      });
      return (
        path(teeth.join(""), { stroke: "#5d9a2c", "stroke-width": 2.6, "stroke-linecap": "round" }) +
        path(
          `M0 6C${side * -30} 8 ${side * -30} -22 ${side * -4} -22C${side * -2} -10 ${side * -1} 0 0 6Z`,
          inked("#8ccb3f"),
        ) +
        path(
          `M${side * -3} 0C${side * -21} 1 ${side * -21} -15 ${side * -7} -16C${side * -5} -9 ${side * -4} -4 ${side * -3} 0Z`,
          { fill: "#f0446a" },
        )
      );
    })
    .join("");

/** A bud, with some of its colour showing between green leaves. */
export const bud = (color) =>
  path("M0 6C-14 4 -13 -12 0 -27C13 -12 14 4 0 6Z", inked(color)) +
  path("M0 8C-15 7 -14 -6 -10 -13Q-6 -4 0 -11Q6 -4 10 -13C14 -6 15 7 0 8Z", inked("#4faa3c"));
