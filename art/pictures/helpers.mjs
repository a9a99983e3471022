/*
 * Describes small pictures as plain objects: a target path, a size in drawing units and a draw
 * function that returns SVG markup. Most of the markup is made only when draw is called with d,
 * which supplies the gradients, while the lines around the fingertip are prepared once at load.
 * Later markup covers earlier markup, so the order of the joined strings is the stacking order.
 * The reward token is exported on its own, so other scenes can place and scale it.
 */
import { icons, podiumIcon, searchIcon } from "../icons.mjs";
import { tone } from "../kit/colors.mjs";
import { box, circle, group, path, roundLine } from "../kit/drawing.mjs";
import { toPathData } from "../kit/glyph.mjs";
import { pointingHand } from "../kit/hand.mjs";
import { metals } from "../kit/medals.mjs";
import { backArrow } from "../kit/panel.mjs";
import { arc, coin, glow, shifted, sparkle, star } from "../kit/things.mjs";

const game = (name) => `assets/images/game/${name}`;

/** Icons in a single colour are SVG files with their original 24 × 24 grid. */
const vector = (file, icon) => ({
  file: `assets/images/${file}`,
  size: [24, 24],
  density: 1,
  draw: () => path(toPathData(icon), { fill: "#ffffff" }),
});

/** The fingertip is near the upper left corner, at the place that the hand points to. */
const TIP = 14.5;

const hand = (name, under) => ({
  file: `assets/images/user_guide/${name}.png`,
  size: [73.5, 67.5],
  // SVG applies the transforms from right to left: scale, rotate, then move. What lies under the
  // hand stays outside the group, so its coordinates are those of the picture, like TIP.
  draw: (d) => under + group(pointingHand(d), { transform: "translate(11 10) rotate(-38) scale(0.88)" }),
});

/** Short lines around the fingertip, which show that it presses. */
const press = path(
  [172, 215, 258, 301]
    .map((angle) => {
      // The angles are in degrees and y grows downwards, so 172 points left and slightly down, and
      // 258 points up.
      const [x, y] = [Math.cos((angle * Math.PI) / 180), Math.sin((angle * Math.PI) / 180)];
      // Each line starts 10 from the fingertip and runs 2.8 outwards; 172 gives "M4.6 15.9l-2.8
      // 0.4". With the round cap's 1.5 it ends 14.3 away, just less than TIP, so the picture's
      // edge doesn't cut it.
      return `M${(TIP + 10 * x).toFixed(1)} ${(TIP + 10 * y).toFixed(1)}l${(2.8 * x).toFixed(1)} ${(2.8 * y).toFixed(1)}`;
    })
    .join(""),
  { stroke: "#ffffff", "stroke-width": 3, "stroke-linecap": "round" },
);

/** A prop as a reward: its icon on a round token with a gold rim. */
export function token(d, icon, color) {
  // The coordinates assume a 94 × 94 square. The dark disc lies 3 lower than the gold one and
  // shows as a lip, and the icon's dark copy is also 3 lower, as its shadow.
  const gold = metals.gold;
  return (
    circle(47, 49, 44, { fill: gold.dark }) +
    circle(47, 46, 44, {
      fill: d.linear([
        [0, gold.light],
        [0.5, gold.full],
        [1, gold.deep],
      ]),
    }) +
    circle(47, 46, 36.5, { fill: tone(color, -0.24) }) +
    circle(47, 47.5, 35.5, {
      fill: d.radial(
        [
          [0, tone(color, 0.13)],
          [0.6, color],
          [1, tone(color, -0.1)],
        ],
        [0.5, 0.95, 0.95],
      ),
    }) +
    shifted(path(toPathData(icon), { fill: tone(color, -0.26) }), 22.2, 24.2, 2.1) +
    shifted(path(toPathData(icon), { fill: "#ffffff" }), 22.2, 21.2, 2.1) +
    path(arc(47, 46, 40.3, 200, 250), roundLine("#ffffff", 4, { opacity: 0.9 }))
  );
}

/**
 * Four styles times two props give eight pictures. The flatMap keeps them in one flat list, which
 * is spread below; the first style has no ending and is the only PNG.
 */
const props = [
  ["", "png", "#8b45f2"],
  ["_pink", "webp", "#ee4f8a"],
  ["_green", "webp", "#4ea524"],
  ["_macaron", "webp", "#a274c6"],
].flatMap(([ending, type, color]) =>
  ["rotate", "refresh"].map((prop) => ({
    file: `assets/images/purchase/ic_coin_purchase_${prop}${ending}.${type}`,
    size: [94, 94],
    density: 2,
    draw: (d) => token(d, icons[prop][1], color),
  })),
);

const recordParticle = (name, color, light) => ({
  file: game(`wipe_particle_${name}.webp`),
  size: [40, 40],
  density: 2,
  draw: (d) =>
    glow(d, 20, 20, 18, light, 0.5) + star(d, 20, 20, 11, color) + sparkle(28, 12, 5, { fill: "#ffffff" }),
});

export const helperPictures = [
  ...props,
  vector("game_over/search.svg", searchIcon),
  vector("game_over/ranking.svg", podiumIcon),
  hand("hand", ""),
  hand("hand_press", press),
  {
    /** Marks a piece whose shape is new to the player. */
    file: game("candidate_new.webp"),
    size: [24, 24],
    draw: (d) => {
      const rim = { fill: "#4a1270", stroke: "#4a1270", "stroke-width": 3, "stroke-linejoin": "round" };
      const gold = d.radial([
        [0, "#ffffff"],
        [0.35, "#fff3a0"],
        [1, "#ffc21f"],
      ]);
      const glints = [
        [11, 13, 9.4],
        [20, 4.4, 3],
      ];
      // Both dark rims come before both gold shapes. Drawn pair by pair, the small glint's rim
      // could cover the gold of the large one.
      return (
        glints.map((glint) => sparkle(...glint, rim)).join("") +
        glints.map((glint) => sparkle(...glint, { fill: gold })).join("")
      );
    },
  },
  {
    file: game("goal.png"),
    size: [15, 15],
    // The discs must go from large to small, since each covers the middle of the one before and
    // leaves a ring.
    draw: () =>
      [
        [7.5, "#ffffff"],
        [6.6, "#f0304f"],
        [4.7, "#ffffff"],
        [2.9, "#f0304f"],
      ]
        .map(([radius, fill]) => circle(7.5, 7.5, radius, { fill }))
        .join(""),
  },
  {
    file: game("ad.webp"),
    size: [26, 20],
    // The 24 grid becomes about 29.9 wide, and the offsets put its middle at 13, 10, the picture's
    // centre. Its outer parts fall outside, about 4 grid units at the top and the bottom.
    draw: () => shifted(path(toPathData(icons.video[1]), { fill: "#ffffff" }), -1.95, -4.95, 1.2458),
  },
  { file: game("free_ad.svg"), size: [40, 40], density: 1, draw: drawFreeCoins },
  {
    file: game("game_dialog_divider.png"),
    size: [310, 1],
    // The third value of a stop is its opacity, and the gradient runs from left to right. The line
    // fades in over the first 62 units and out over the last 62.
    draw: (d) =>
      box(0, 0, 310, 1, 0, {
        fill: d.linear(
          [
            [0, "#ffffff", 0],
            [0.2, "#ffffff", 0.22],
            [0.8, "#ffffff", 0.22],
            [1, "#ffffff", 0],
          ],
          [0, 0, 1, 0],
        ),
      }),
  },
  {
    file: "assets/images/main/back.webp",
    size: [50, 50],
    draw: (d) =>
      backArrow(d, { side: 50, face: ["#8a52f0", "#5a22bd"], lip: "#2b0b63", arrow: "#ffffff", shine: 0.6 }),
  },
  {
    file: "assets/images/theme/selected.png",
    size: [30, 30],
    draw: (d) =>
      circle(15, 15, 15, { fill: "#ffffff" }) +
      circle(15, 15, 12.5, {
        fill: d.linear([
          [0, "#62dd3c"],
          [1, "#1f9e2c"],
        ]),
      }) +
      path("M9 15.5L13.3 19.7L21 11", roundLine("#ffffff", 3.6, { "stroke-linejoin": "round" })),
  },
  {
    file: "assets/images/theme/unselected.png",
    size: [30, 30],
    // The stroke is centred on the radius of 13, so it reaches 14.5 and stays half a unit inside
    // the picture.
    draw: () =>
      circle(15, 15, 13, { fill: "#1b0b3a", "fill-opacity": 0.35, stroke: "#ffffff", "stroke-width": 3 }),
  },
  recordParticle("best_score", "#ffc21f", "#fff0a0"),
  recordParticle("month", "#b9d0f5", "#e8f3ff"),
  recordParticle("week", "#f29a56", "#ffe0c2"),
];

/** Coins for a video, for the button in the middle of the prop row. */
function drawFreeCoins(d) {
  // The video badge comes after the coin to overlap it. Its white disc ends at 30 + 9.6 = 39.6,
  // just inside the 40 units, and shows as a rim of 1.6 around the red one.
  return (
    coin(d, 18, 21, 17) +
    circle(30, 11, 9.6, { fill: "#ffffff" }) +
    circle(30, 11, 8, {
      fill: d.linear([
        [0, "#ff6a7d"],
        [1, "#e0214c"],
      ]),
    }) +
    path("M27.8 7.6V14.4L33.8 11Z", {
      fill: "#ffffff",
      stroke: "#ffffff",
      "stroke-width": 1.4,
      "stroke-linejoin": "round",
    })
  );
}
