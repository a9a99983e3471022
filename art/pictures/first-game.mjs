/*
 * Describes pictures as records with a file, a size and a draw function, and exports them as one
 * list. The digits and words go through balloon, while the rest are put together from basic shapes
 * and shared things. draw runs only when a caller passes its context d, and the markup it returns
 * stacks in the order of its terms. drawChest is also exported, so that other pictures can show
 * the same chest with their own colours.
 */
import { turnIcon } from "../icons.mjs";
import { tone } from "../kit/colors.mjs";
import { box, circle, group, path, roundLine } from "../kit/drawing.mjs";
import { toPathData } from "../kit/glyph.mjs";
import { balloon } from "../kit/lettering.mjs";
import { coin, padlock, sparkle, star } from "../kit/things.mjs";

/** Points, praise and the game bar's icons, for all skins. */

const DIGITS = "0123456789";
const pointColors = ["#fffbe0", "#ffd93a", "#ffa01a"];

/**
 * All twelve signs get the same size and the same settings, so they can be set side by side as a
 * number. The sign itself is the file name.
 */
const points = [...DIGITS, "+", "x"].map((sign) => ({
  file: `assets/images/score/${sign}.webp`,
  size: [36, 46.15],
  density: 2.4,
  quality: 62,
  draw: (d) => balloon(d, sign, { width: 36, height: 46.15, colors: pointColors, dance: 0, like: "0" }),
}));

/** A word that pops up over the board. */
const wordPicture = ([name, text, width, height, colors]) => ({
  file: `assets/images/score/${name}.webp`,
  size: [width, height],
  density: 2,
  quality: 62,
  draw: (d) => balloon(d, text, { width, height, colors }),
});

const praise = [
  ["good", "Good", 189.5, 58, ["#d2ff5a", "#52d62c", "#12993c"]],
  ["great", "Great", 225, 61.5, ["#9df3ff", "#2ab0ff", "#1263e6"]],
  ["excellent", "Excellent", 305, 51, ["#ffb3f8", "#ec45f0", "#951fd6"]],
  ["amazing", "Amazing", 280, 58, ["#ffee6a", "#ffa21a", "#f8461f"]],
  ["combo", "Combo", 188.8, 48, ["#ffb09a", "#ff4768", "#d0145e"]],
].map(wordPicture);

/**
 * drawTasks and drawChest are declared further down, which works because function declarations are
 * hoisted. chestGold is a constant and isn't, but it is read only when a chest is drawn, after the
 * module has loaded.
 */
const bar = [
  { file: "assets/images/game_over/coin.webp", size: [30, 30], draw: (d) => coin(d, 15, 15, 14.5) },
  {
    file: "assets/images/purchase/ic_purchase_coin_add.png",
    size: [9, 9],
    draw: (d) =>
      circle(4.5, 4.5, 4.5, { fill: "#ffffff" }) +
      circle(4.5, 4.5, 3.8, {
        fill: d.linear([
          [0, "#62dd3c"],
          [1, "#1f9e2c"],
        ]),
      }) +
      path("M4.5 2.5V6.5M2.5 4.5H6.5", { stroke: "#ffffff", "stroke-width": 1.3, "stroke-linecap": "round" }),
  },
  { file: "assets/images/ranking/lock.png", size: [36, 36], draw: (d) => padlock(d, 18, 18.5, 32) },
  {
    file: "assets/images/game/progress_divider.png",
    size: [4, 9],
    draw: () => path("M2.6 0H4L1.4 9H0Z", { fill: "#0b6b1f", opacity: 0.55 }),
  },
  { file: "assets/images/game/task.webp", size: [25.8, 27], draw: drawTasks },
  { file: "assets/images/task/reward_box.webp", size: [90, 90], density: 1.5, draw: (d) => drawChest(d) },
];

/** A clipboard with a ticked list. */
function drawTasks(d) {
  // The tick uses relative steps, so y alone places a row: for 11 it goes from 11 down to 12.5 and
  // up to 9.5, beside a bar from 10 to 12.1.
  const line = (y, tick) =>
    path(`M6.3 ${y}l1.5 1.5l2.6 -3`, roundLine(tick, 1.9, { "stroke-linejoin": "round" })) +
    box(12.6, y - 1, 7, 2.1, 1, { fill: "#c9b8ee" });
  return (
    box(1.4, 2.6, 23, 24.4, 5, { fill: "#8a4a0c" }) +
    box(1.4, 2.6, 23, 23.2, 5, {
      fill: d.linear([
        [0, "#ffc24a"],
        [1, "#f28a1a"],
      ]),
    }) +
    box(4, 5.6, 17.8, 17.4, 2.6, { fill: "#ffffff" }) +
    line(11, "#22b84a") +
    line(18, "#22b84a") +
    box(7.6, 0.4, 10.6, 6.4, 2.4, { fill: "#5a2bb0" }) +
    box(7.6, 0.4, 10.6, 5.4, 2.4, {
      fill: d.linear([
        [0, "#b48cff"],
        [1, "#7f45e8"],
      ]),
    })
  );
}

const chestGold = { light: "#fff0a0", full: "#ffc933", deep: "#f08f14", dark: "#7a3a05" };

/** A chest, 90 wide, with metal straps and a star as its lock. The default colours are those of the round's chest. */
export function drawChest(
  d,
  { color = "#8b45f2", ink = "#2e0b66", metal = chestGold, jewel = "#ff5a5f" } = {},
) {
  const binding = d.linear([
    [0, metal.light],
    [0.4, metal.full],
    [1, metal.deep],
  ]);
  const lid = "M7 44V33A24 24 0 0 1 31 9H59A24 24 0 0 1 83 33V44Z";
  // Lid and body together form the clip, which needs only their geometry and so no attributes. The
  // straps are plain bars from 8 to 84, and the clip trims them to the curve of the lid and the
  // rounded base.
  const chest = d.clip(path(lid, {}) + box(8.5, 40, 73, 42, 9, {}));
  const straps = [18, 72]
    .map(
      (x) => box(x - 5, 8, 10, 76, 0, { fill: metal.dark }) + box(x - 3.4, 8, 6.8, 76, 0, { fill: binding }),
    )
    .join("");
  // The body starts at 40 and the lid ends at 44, so they overlap. The metal band from 38 to 48.5
  // must follow both, and the straps too, to hide that joint. The lock goes on top of the band.
  return (
    box(6, 40, 78, 45, 11, { fill: ink }) +
    path(lid, { fill: ink, stroke: ink, "stroke-width": 5, "stroke-linejoin": "round" }) +
    box(8.5, 40, 73, 42, 9, {
      fill: d.linear([
        [0, tone(color, -0.12)],
        [0.4, color],
        [1, tone(color, -0.14)],
      ]),
    }) +
    path(lid, {
      fill: d.linear([
        [0, tone(color, 0.18)],
        [0.5, color],
        [1, tone(color, -0.1)],
      ]),
    }) +
    path("M29 15H50", { stroke: "#ffffff", "stroke-width": 3.6, "stroke-linecap": "round", opacity: 0.75 }) +
    group(straps, { "clip-path": chest }) +
    box(3.5, 38, 83, 10.5, 4, { fill: metal.dark }) +
    box(5, 38.5, 80, 7.6, 3, { fill: binding }) +
    circle(45, 45, 15, { fill: metal.dark }) +
    circle(45, 44, 13.4, { fill: binding }) +
    star(d, 45, 44, 10, jewel)
  );
}

const particles = [
  {
    file: "assets/images/game/wipe_particle_colorful.webp",
    size: [40, 40],
    soft: true,
    density: 2,
    draw: (d) =>
      circle(20, 20, 16, {
        fill: d.radial([
          [0, "#fff6c9", 0.8],
          [1, "#ffd95e", 0],
        ]),
      }) + sparkle(20, 20, 18, { fill: "#ffffff" }),
  },
  {
    file: "assets/images/game/wipe_particle_star_colorful.webp",
    size: [40, 40],
    density: 2,
    // Three fly out of every wiped cell. They are small, so that the board stays visible.
    draw: (d) => star(d, 20, 20, 11),
  },
];

/** Shown half transparent next to every piece that can be rotated, on light and dark backgrounds. */
const turnMark = {
  file: "assets/images/game/on_rotate.webp",
  size: [20, 20],
  // The icon is scaled before it is moved, so its point (12, 12) lands at (10, 9.6), close to the
  // middle of the disc. The stroke shrinks as well, from 0.8 to 0.48. White on a dark disc stays
  // readable on either background.
  draw: () =>
    circle(10, 10, 9.7, { fill: "#14082b" }) +
    group(path(toPathData(turnIcon), { fill: "#ffffff", stroke: "#ffffff", "stroke-width": 0.8 }), {
      transform: "translate(2.8 2.4) scale(0.6)",
    }),
};

export const firstGamePictures = [...points, ...praise, ...bar, ...particles, turnMark];
