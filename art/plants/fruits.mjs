/*
 * Draws fruits, berries and a few larger plant parts as SVG markup, placed relative to the origin
 * with y growing downwards. The simple ones are functions that return markup, some after a first
 * call with colours. `pineapple` and `torch` are objects whose `draw` also takes a stage: 3 gives
 * the large form and any other value the small one.
 */
import { tone } from "../kit/colors.mjs";
import { circle, ellipse, group, path, roundLine } from "../kit/drawing.mjs";
import { floret } from "./blossoms.mjs";
import { ball, blade, inked, leaf, stem, turned } from "./parts.mjs";

/** Fruits and berries. */

export const apple = (color) => (d) =>
  ball(d, 0, 0, 13, color) +
  path("M0 -11Q1 -17 4 -19", { fill: "none", stroke: "#5d3a1c", "stroke-width": 2.4 }) +
  leaf(3, -16, -20, 12, { width: 7 });

/**
 * `inked` is spread first so that the gradient replaces its fill. The leaves stay outside `turned`
 * and keep their own angles while the fruit tilts by 62.
 */
export const lemon = (d) =>
  turned(
    path(
      "M-21 0Q-17 -2 -14 -7Q-8 -13 0 -13Q9 -13 14 -7Q17 -2 21 0Q17 2 14 7Q9 13 0 13Q-8 13 -14 7Q-17 2 -21 0Z",
      {
        ...inked("#ffd92e"),
        fill: d.linear([
          [0, "#fff07a"],
          [0.5, "#ffdc2e"],
          [1, "#f2b41a"],
        ]),
      },
    ) + ellipse(-5, -6, 4.6, 2.4, { fill: "#ffffff", opacity: 0.85, transform: "rotate(-20 -5 -6)" }),
    0,
    0,
    62,
  ) +
  leaf(-8, -16, -150, 17, { width: 10 }) +
  leaf(-8, -16, -32, 17, { width: 10 });

export const citrus = (color) => (d) => ball(d, 0, 0, 13, color) + leaf(0, -11, -30, 13, { width: 8 });

export const drop =
  (color, length = 34) =>
  () =>
    path(`M-6 0Q-9 ${length * 0.6} 3 ${length}Q9 ${length * 0.5} 6 0Z`, inked(color)) +
    path(`M-2 5Q-4 ${length * 0.4} -1 ${length * 0.6}`, roundLine("#ffffff", 2, { opacity: 0.7 })) +
    path("M-8 2Q0 -7 8 2Z", inked("#4faa3c"));

export const strawberry = () =>
  path("M0 30C-20 20 -20 0 -10 -2Q0 -5 10 -2C20 0 20 20 0 30Z", inked("#f0344a")) +
  [
    [-7, 6],
    [5, 5],
    [-1, 13],
    [-8, 14],
    [8, 13],
    [2, 21],
  ]
    .map(([x, y]) =>
      path(`M${x} ${y}v2.4`, { stroke: "#ffd98a", "stroke-width": 2, "stroke-linecap": "round" }),
    )
    .join("") +
  [-160, -125, -55, -20]
    .map((angle) => turned(path(blade(13, 7, "pointed"), inked("#4faa3c", 1.2)), 0, -2, angle))
    .join("");

export const berries = (color) => (d) =>
  [
    [-8, 4],
    [8, 5],
    [0, -7],
  ]
    .map(([x, y]) => ball(d, x, y, 9, color))
    .join("");

export const cluster = (color, eye) => (d) => {
  // Listed from front to back: the list is reversed for painting, so the floret at (0, 0) ends up
  // on top.
  const spots = [
    [0, 0],
    [-17, -5],
    [17, -5],
    [-10, -18],
    [10, -18],
    [-12, 12],
    [12, 12],
    [0, -28],
    [-25, 8],
    [25, 8],
  ];
  return (
    circle(0, -6, 30, inked(tone(color, -0.08))) +
    spots
      .toReversed()
      .map(([x, y]) => turned(floret(color, eye, 4)(d), x, y, x * 2, 0.72))
      .join("")
  );
};

export const pineapple = {
  draw: (d, stage) => {
    const fruit = "M0 2C-40 2 -38 -88 0 -90C38 -88 40 2 0 2Z";
    // Each x gives two crossing diagonals. They run past the fruit, so they are clipped to its
    // shape below.
    const rind = [-75, -50, -25, 0, 25, 50, 75].map(
      (x) => `M${x - 50} 5L${x + 50} -95M${x + 50} 5L${x - 50} -95`,
    );
    // The eyes sit where the diagonals cross: row 0 at y -7.5 with x -12.5 and 12.5, row 1 at y
    // -20 with x -25, 0 and 25. A new spacing for one grid needs the same change in the other.
    const eyes = [0, 1, 2, 3, 4, 5, 6].flatMap((row) =>
      (row % 2 ? [-25, 0, 25] : [-12.5, 12.5]).map((x) =>
        circle(x, 5 - 12.5 * row - 12.5, 2.2, { fill: "#fff0a0" }),
      ),
    );
    const crown = [
      [-158, 34],
      [-22, 34],
      [-138, 46],
      [-42, 46],
      [-116, 56],
      [-64, 56],
      [-90, 62],
    ];
    // The crown goes first, as its leaves start at y -82 and the fruit, whose top is at -90, hides
    // their bases. The outline follows the clipped rind to cover its cut ends.
    return turned(
      crown.map(([angle, length]) => leaf(0, -82, angle, length, { width: 15, color: "#3f9f4a" })).join("") +
        path(fruit, {
          fill: d.linear([
            [0, "#ffd84a"],
            [1, "#f2921e"],
          ]),
        }) +
        group(path(rind.join(""), { stroke: "#c9701a", "stroke-width": 2.4 }) + eyes.join(""), {
          "clip-path": d.clip(path(fruit, {})),
        }) +
        path(fruit, { ...inked("#ffb82e", 3), fill: "none" }) +
        path("M-20 -26C-24 -44 -21 -60 -14 -70", roundLine("#ffffff", 4, { opacity: 0.65 })),
      0,
      -40,
      0,
      stage === 3 ? 1.12 : 0.55,
    );
  },
};

export const torch = (color) => ({
  behind: true,
  // Rows climb by 8, from -116 to -172 at stage 3 and from -92 to -116 otherwise, so they end near
  // the stem's tip at -170 or -118. A change of the row count needs a new stem length. Row 0
  // points down to both sides, at 28 and 152 degrees.
  draw: (_, stage) =>
    stem(0, stage === 3 ? -170 : -118, { width: 5, color: "#8a9a4a" }) +
    Array.from({ length: stage === 3 ? 8 : 4 }, (_, row) =>
      [-1, 1]
        .map((side) =>
          turned(
            path(blade(20 - row, 9), inked(color, 1.4)),
            0,
            (stage === 3 ? -116 : -92) - row * 8,
            90 - side * (62 - row * 3),
          ),
        )
        .join(""),
    ).join(""),
});

export const monsteraLeaf = () => {
  // The number of values picks the path command: 2 gives L, 4 gives Q and 6 gives C. Values at
  // even positions are x and take the side, so [-16, -15] becomes L16 -15 for side -1.
  const half = (side) =>
    [
      [-18, -2, -32, -8, -35, -17],
      [-16, -15],
      [-36, -22],
      [-38, -29, -35, -35],
      [-15, -27],
      [-33, -40],
      [-28, -52, 0, -64],
    ]
      .map(
        (points) =>
          `${["", "L", "", "Q", "", "C"][points.length - 1]}${points.map((value, index) => (index % 2 ? value : value * side)).join(" ")}`,
      )
      .join("");
  // The halves stay open in the outlined path, so no stroke runs down the middle. The left half is
  // then filled again in a lighter green, and the veins go on top.
  return (
    path(`M0 0${half(1)}M0 0${half(-1)}`, inked("#2fa04e", 2.2)) +
    path(`M0 0${half(1)}Z`, { fill: "#3fb45c" }) +
    path("M0 2V-54M0 -10L-22 -13M0 -10L22 -13M0 -22L-25 -30M0 -22L25 -30M0 -35L-19 -45M0 -35L19 -45", {
      stroke: "#9be08a",
      "stroke-width": 1.8,
      "stroke-linecap": "round",
    })
  );
};
