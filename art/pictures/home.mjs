/*
 * Describes home's pictures as objects whose draw functions return SVG markup when they are called
 * with d, the source of gradients, masks and blurs. Small factories give the tabs and the corner
 * buttons their shared path, size and frame, so their drawing functions only supply the contents.
 * The two jigsaw pictures share one framed block picture, which leaves its last column open unless
 * it gets a colour for it. Colours come from the shared metals and the colorful skin, so a change
 * there shows here too.
 */
import { rays } from "../kit/backgrounds.mjs";
import { box, ellipse, group, path } from "../kit/drawing.mjs";
import { bar, disc, discHole, toPathData } from "../kit/glyph.mjs";
import { metals } from "../kit/medals.mjs";
import { button } from "../kit/panel.mjs";
import { coin, glow, shifted, sparkle, star } from "../kit/things.mjs";
import { brick, TILE } from "../kit/tile.mjs";
import { emblem } from "./app-icons.mjs";
import { skins } from "./skins.mjs";

/** Home: its background, and the pictures of its tabs, its buttons and the jigsaw's card. */

const [WIDTH, HEIGHT] = [390, 844];

/** The shadow of a piece on the background. */
const shade = (x, y, side, turn, opacity, rows) => {
  // A "#" becomes a rounded box, and other characters leave a gap. The inset of 1.5 on each side
  // keeps neighbours 3 apart: with a side of 40, the boxes are 37 wide. They have no colour of
  // their own and take the group's.
  const cells = rows.flatMap((row, at) =>
    [...row].map((cell, column) =>
      cell === "#" ? box(column * side + 1.5, at * side + 1.5, side - 3, side - 3, side * 0.22, {}) : "",
    ),
  );
  // The piece turns around its own upper left corner, which then lands on x, y. Negative positions
  // let it run off the page.
  return group(cells.join(""), {
    transform: `translate(${x} ${y}) rotate(${turn})`,
    fill: "#d9bcff",
    opacity,
  });
};

const ground = {
  file: "assets/images/main/background.webp",
  size: [WIDTH, HEIGHT],
  density: 1.5,
  quality: 84,
  draw: (d) => {
    // White parts of a mask show and black parts hide. The rays are strongest at the top and gone
    // from 0.62 × 844, about 523, downwards.
    const fade = d.mask(
      box(0, 0, WIDTH, HEIGHT, 0, {
        fill: d.linear([
          [0, "#ffffff"],
          [0.62, "#000000"],
        ]),
      }),
    );
    return (
      box(0, 0, WIDTH, HEIGHT, 0, {
        fill: d.linear([
          [0, "#6a2fd0"],
          [0.45, "#43208c"],
          [1, "#2a1160"],
        ]),
      }) +
      group(rays(WIDTH, HEIGHT, "#b18aff", 0.1), { mask: fade }) +
      glow(d, WIDTH / 2, HEIGHT * 0.2, 300, "#b06bff", 0.45) +
      shade(-38, 196, 40, -16, 0.05, ["##.", ".##"]) +
      shade(318, 318, 46, 14, 0.05, ["##", "#.", "#."]) +
      shade(-30, 520, 50, 12, 0.045, ["#.", "##", "#."]) +
      shade(292, 640, 40, -18, 0.05, ["###", "..#"]) +
      shade(128, 742, 34, 9, 0.04, ["##", "##"])
    );
  },
};

/** Larger than the tab bar shows them, because the selected one is enlarged. */
const tab = (name, draw) => ({
  file: `assets/images/main/ic_main_tab_${name}.webp`,
  size: [35, 35],
  density: 4.5,
  draw,
});

/** A bag with a coin on it. */
const drawShop = (d) =>
  path("M12 12V9.5a5.5 5.5 0 0 1 11 0V12", { fill: "none", stroke: "#7a2a06", "stroke-width": 4.4 }) +
  path("M12 12V9.5a5.5 5.5 0 0 1 11 0V12", { fill: "none", stroke: "#ffcf5c", "stroke-width": 2.2 }) +
  path("M6.6 10.5H28.4L31 30.4a3.4 3.4 0 0 1 -3.4 3.6H7.4A3.4 3.4 0 0 1 4 30.4Z", {
    fill: "#8c0f3f",
    stroke: "#8c0f3f",
    "stroke-width": 1.6,
    "stroke-linejoin": "round",
  }) +
  path("M6.9 10.8H28.1L30.4 29.4a3 3 0 0 1 -3 3.3H7.6A3 3 0 0 1 4.6 29.4Z", {
    fill: d.linear([
      [0, "#ff8aa8"],
      [0.2, "#ff4d79"],
      [1, "#e0215a"],
    ]),
  }) +
  coin(d, 17.5, 22.3, 7.2);

/** A winners' podium. */
function drawRanking(d) {
  // The height is 33 - y, so steps of different heights share one base line: gold at 15 is 18
  // high, bronze at 24 only 9. The inner box ends at 32.1, which leaves a thicker dark edge at the
  // bottom than at the top.
  const step = (x, y, { light, full, deep, dark }) =>
    box(x, y, 11, 33 - y, 2.6, { fill: dark }) +
    box(x + 0.6, y + 0.5, 9.8, 31.6 - y, 2.1, {
      fill: d.linear([
        [0, light],
        [0.3, full],
        [1, deep],
      ]),
    });
  // Gold comes after its neighbours because it overlaps both by 0.6: silver ends at 12.6 where
  // gold starts at 12, and gold ends at 23 where bronze starts at 22.4.
  return (
    step(1.6, 21, metals.silver) +
    step(22.4, 24, metals.bronze) +
    step(12, 15, metals.gold) +
    star(d, 17.5, 8, 7.4, "#ff5a5f")
  );
}

/** A cup with a star. */
function drawAward(d) {
  const { light, full, deep, dark } = metals.gold;
  const sheen = d.linear([
    [0, light],
    [0.45, full],
    [1, deep],
  ]);
  const cup = "M8.5 4H26.5V13.5a9 9 0 0 1 -18 0Z";
  // The handles are open curves that end inside the cup, at x 10 and 25. They are drawn before it,
  // so that it hides their ends, and need a fill of none, or they would be filled as areas.
  const ears = "M8.5 7H4a5 6.5 0 0 0 6 8.5M26.5 7H31a5 6.5 0 0 1 -6 8.5";
  const round = { "stroke-linejoin": "round", "stroke-linecap": "round" };
  return (
    path(ears, { ...round, fill: "none", stroke: dark, "stroke-width": 4.6 }) +
    path(ears, { ...round, fill: "none", stroke: full, "stroke-width": 2.4 }) +
    box(14.6, 20, 5.8, 9, 1, { fill: dark }) +
    box(15.8, 20, 3.4, 9, 1, { fill: deep }) +
    path(cup, { ...round, fill: dark, stroke: dark, "stroke-width": 3 }) +
    path(cup, { ...round, fill: sheen, stroke: full, "stroke-width": 0.8 }) +
    box(8, 27, 19, 7, 2.4, { fill: "#3b1478" }) +
    box(8.7, 27.4, 17.6, 5.4, 2, {
      fill: d.linear([
        [0, "#b78bff"],
        [1, "#7437e0"],
      ]),
    }) +
    star(d, 17.5, 12.4, 6, "#ff5a5f")
  );
}

const face = ["#9a63f5", "#6429cc"];

/** A small button for home's upper corner; `draw` fills the 24 × 24 in its middle. */
const corner = (name, draw) => ({
  file: `assets/images/home/${name}.webp`,
  size: [40, 40],
  // The 24 units are centred across, (40 - 24) / 2 = 8, but sit 1.5 above the middle, which leaves
  // more room at the bottom for the lip.
  draw: (d) =>
    button(d, { width: 40, height: 40, radius: 12, face, lip: "#2b0b63" }) + shifted(draw(d), 8, 6.5),
});

/**
 * Teeth, disc and hole form one path, because a hole can only cut into shapes of its own path. The
 * data is made once at load and used for both the shadow and the cog.
 */
const cog = toPathData([
  ...Array.from({ length: 8 }, (_, index) => {
    // The teeth are 45 degrees apart. They start 6 from the centre, well inside the disc's radius
    // of 8, so no gap shows; the first runs from 18, 12 to 20.8, 12.
    const [x, y] = [Math.cos((index * Math.PI) / 4), Math.sin((index * Math.PI) / 4)];
    return bar(12 + 6 * x, 12 + 6 * y, 12 + 8.8 * x, 12 + 8.8 * y, 4);
  }),
  disc(12, 12, 8),
  discHole(12, 12, 3.4),
]);
const drawCog = () =>
  shifted(path(cog, { fill: "#2b0b63", opacity: 0.45 }), 0, 1.6) + path(cog, { fill: "#ffffff" });

/** A calendar page with a tick. */
const drawSign = (d) =>
  box(1.5, 3.5, 21, 20, 4.4, { fill: "#2b0b63", opacity: 0.45 }) +
  box(1.5, 2, 21, 20, 4.4, { fill: "#ffffff" }) +
  path("M1.5 8.6V6.4A4.4 4.4 0 0 1 5.9 2H18.1A4.4 4.4 0 0 1 22.5 6.4V8.6Z", { fill: "#ff4d6d" }) +
  [7, 17].map((x) => box(x - 1.3, 0, 2.6, 5, 1.3, { fill: "#ffd45c" })).join("") +
  path("M7.4 15.2L10.8 18.4L16.8 12", {
    fill: "none",
    stroke: d.linear([
      [0, "#3fd02f"],
      [1, "#149a35"],
    ]),
    "stroke-width": 3,
    "stroke-linecap": "round",
    "stroke-linejoin": "round",
  });

/**
 * The step is one less than TILE, so the edges of neighbours overlap by a unit instead of
 * doubling.
 */
const placeBrick = (d, color, column, row) => shifted(brick(d, color), column * (TILE - 1), row * (TILE - 1));

/** A framed picture made of blocks, with or without its last piece. */
function framedBlocks(d, last) {
  // Colours are taken by position. The skipped second one is the orange that the callers use for
  // the last piece, so reordering the skin's colours changes this picture.
  const [red, , yellow, green, blue, violet] = skins.colorful.colors;
  const rows = [
    [violet, violet, blue, blue],
    [violet, yellow, yellow, last],
    [green, green, yellow, last],
    [green, red, red, last],
  ];
  // Without a colour for the last piece, its three cells are undefined and give an empty string,
  // so the dark ground shows through.
  const tiles = rows.flatMap((row, at) =>
    row.map((color, column) => (color ? placeBrick(d, color, column, at) : "")),
  );
  // Four steps plus the one unit that the last tile isn't overlapped by.
  const side = 4 * (TILE - 1) + 1;
  // The dark box ends 4 below the golden one and shows as the frame's thickness. The inner box
  // leaves 2.5 around the blocks.
  const frame =
    box(-10, -8, side + 20, side + 21, 18, { fill: "#7a3a05" }) +
    box(-10, -10, side + 20, side + 19, 18, {
      fill: d.linear([
        [0, "#ffe79a"],
        [0.4, "#ffc037"],
        [1, "#ef8f1c"],
      ]),
    }) +
    box(-2.5, -2.5, side + 5, side + 5, 9, { fill: "#2a1156" });
  return frame + tiles.join("");
}

/** The last piece is about to be placed. */
function drawJigsaw(d) {
  const [, orange] = skins.colorful.colors;
  // Three bricks in a column, the same shape as the gap in the frame.
  const last = [0, 1, 2].map((row) => placeBrick(d, orange, 0, row)).join("");
  // Scaling comes first, so the pivot is in scaled units: 38 / 0.5 = 76 in the blocks' own. The
  // loose piece comes after its blurred shadow and covers it.
  return (
    group(framedBlocks(d), { transform: "translate(12 8) rotate(-6 38 38) scale(0.5)" }) +
    ellipse(86, 78, 14, 3, { fill: "#1d0650", opacity: 0.35, filter: d.blur(2) }) +
    group(last, { transform: "translate(83 9) rotate(14) scale(0.5)" }) +
    sparkle(104, 14, 5) +
    sparkle(8, 74, 4)
  );
}

/**
 * Fills the gap with the orange that is the loose piece's colour in the card. Its pivot of 71 at a
 * scale of 0.92 is about 77 in the blocks' own units, nearly the same point as there.
 */
function drawSolvedJigsaw(d) {
  const [, orange] = skins.colorful.colors;
  return (
    group(framedBlocks(d, orange), { transform: "translate(23 20) rotate(-6 71 71) scale(0.92)" }) +
    sparkle(168, 20, 9) +
    sparkle(14, 150, 7)
  );
}

/**
 * The emblem also needs a centre and a size, so it is wrapped in a function that takes only d,
 * like the other tabs' drawings.
 */
export const homePictures = [
  ground,
  tab("shop", drawShop),
  tab("game", (d) => emblem(d, 17.5, 18, 32)),
  tab("ranking", drawRanking),
  tab("achievement", drawAward),
  corner("setting", drawCog),
  corner("sign", drawSign),
  { file: "assets/images/home/home_jigsaw_box.webp", size: [112, 92], draw: drawJigsaw },
  { file: "assets/images/casual/solved.webp", size: [180, 180], draw: drawSolvedJigsaw },
];
