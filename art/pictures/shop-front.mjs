/*
 * Draws the shop's scenery as three separate pictures: an awning, a wooden counter and a group of
 * goods. The awning and the counter are computed from the page's width or laid out for it, while
 * the goods have a narrower picture of their own. Jar and present are drawn at their own origin
 * and then moved and enlarged together with the purse and tokens of other modules. Later markup
 * covers earlier markup, so the order within each drawing decides what stands in front.
 */
import { icons } from "../icons.mjs";
import { tone } from "../kit/colors.mjs";
import { box, circle, ellipse, group, path } from "../kit/drawing.mjs";
import { metals } from "../kit/medals.mjs";
import { coin, shifted, sparkle } from "../kit/things.mjs";
import { token } from "./helpers.mjs";
import { bulb, purse } from "./shop.mjs";

/** The shop's background: an awning at the top, and a counter with goods at the bottom, all as wide as the page. */

const WIDTH = 390;
const STRIPE = WIDTH / 12;
/**
 * The height at which the sloping cloth ends and the hanging flaps begin.
 */
const HEM = 48;

/** Striped cloth on a rail, with a whole stripe in the middle and half ones at the edges of the page. */
function drawAwning(d) {
  // The gradients are made once per colour and shared by its stripes. The slope gets lighter
  // downwards and the hem darker, which shows the fold between them.
  const cloths = [
    ["#ff86a6", "#f23d6c", "#d11f52"],
    ["#ffffff", "#fff0dc", "#f0c79a"],
  ].map(([light, full, deep]) => ({
    slope: d.linear([
      [0, deep],
      [0.3, full],
      [1, light],
    ]),
    hem: d.linear([
      [0, full],
      [1, deep],
    ]),
    ink: tone(deep, -0.22),
  }));
  // The arc is as wide as the stripe, so it is half an ellipse, and its sweep of 0 makes it hang
  // down. It ends at 48 + 9 + 13 = 70; the shadow, 7 lower, still fits into the picture's 78.
  const flap = (x) => `M${x} ${HEM}V${HEM + 9}a${STRIPE / 2} 13 0 0 0 ${STRIPE} 0V${HEM}Z`;
  // One stripe more than fits, moved left by half: 13 stripes start at -16.25 and end at 406.25.
  // The seventh is centred on 195, and both edges have the same colour because the count is odd.
  const stripes = Array.from({ length: WIDTH / STRIPE + 1 }, (_, index) => ({
    x: index * STRIPE - STRIPE / 2,
    ...cloths[index % 2],
  }));
  // The shadows of all flaps come first, since otherwise one could fall on the flap beside it. The
  // rail comes last and covers the cloth's upper end.
  return (
    stripes
      .map(({ x }) => path(flap(x), { fill: "#1d0846", opacity: 0.4, transform: "translate(0 7)" }))
      .join("") +
    stripes
      .map(
        ({ x, slope, hem, ink }) =>
          box(x, 0, STRIPE, HEM, 0, { fill: slope }) +
          path(flap(x), { fill: hem, stroke: ink, "stroke-width": 1.2 }),
      )
      .join("") +
    box(0, HEM - 1.2, WIDTH, 1.4, 0, { fill: "#7a0f35", opacity: 0.35 }) +
    box(0, HEM + 0.2, WIDTH, 1.6, 0, { fill: "#ffffff", opacity: 0.45 }) +
    box(0, 0, WIDTH, 7, 0, { fill: metals.gold.dark }) +
    box(0, 0, WIDTH, 5.4, 0, {
      fill: d.linear([
        [0, metals.gold.light],
        [0.5, metals.gold.full],
        [1, metals.gold.deep],
      ]),
    })
  );
}

/** The same wood as the trophies' shelves. */
function drawCounter(d) {
  const panels = [0, 1, 2].map((index) => {
    // The panels start at 14, 138 and 262. They are 10 apart, and the last one ends at 376, which
    // leaves 14 at the right as well.
    const x = 14 + index * 124;
    return (
      box(x, 34, 114, 100, 10, { fill: "#5a2a0a" }) +
      box(x, 36.5, 114, 100, 10, { fill: "#c97a38" }) +
      box(x + 2, 36.5, 110, 98, 9, {
        fill: d.linear([
          [0, "#8a4616"],
          [1, "#a85c22"],
        ]),
      })
    );
  });
  // The board at the top comes after the panels and the shadow it casts on them. The front starts
  // at 12, hidden behind the board, and ends at 150, the picture's lower edge.
  return (
    box(0, 12, WIDTH, 138, 0, {
      fill: d.linear([
        [0, "#9a5220"],
        [0.3, "#b9692a"],
        [1, "#8f4a16"],
      ]),
    }) +
    panels.join("") +
    box(0, 18, WIDTH, 9, 0, { fill: "#3f1a06", opacity: 0.45 }) +
    box(0, 0, WIDTH, 22, 0, { fill: "#4a2005" }) +
    box(0, 8, WIDTH, 12.5, 0, {
      fill: d.linear([
        [0, "#c4742f"],
        [1, "#8f4a16"],
      ]),
    }) +
    box(0, 0, WIDTH, 10, 0, {
      fill: d.linear([
        [0, "#ffd39a"],
        [1, "#eea55a"],
      ]),
    })
  );
}

/**
 * A flat shadow on the ground, around x, y; the width is the full one, so it is halved for the
 * ellipse.
 */
const shade = (x, y, width) => ellipse(x, y, width / 2, 4, { fill: "#4a2005", opacity: 0.4 });

/** A glass full of coins, 84 wide and 112 high. */
function drawJar(d) {
  const glass = "M14 22H70Q82 28 82 44V96Q82 110 68 110H16Q2 110 2 96V44Q2 28 14 22Z";
  // The coins go roughly from the bottom up, so the upper ones lie on top of the lower ones.
  const coins = [
    [16, 98],
    [40, 101],
    [66, 97],
    [28, 84],
    [54, 86],
    [76, 80],
    [10, 78],
    [40, 70],
    [64, 66],
    [18, 62],
    [44, 54],
  ];
  // The glass outline is used three times: as a tint behind the coins, as the clip that keeps them
  // inside, and as a line over them. The lid reaches down to 24 and hides the glass's upper edge
  // at 22.
  return (
    shade(42, 110, 88) +
    path(glass, { fill: "#d9c8ff", opacity: 0.35 }) +
    group(coins.map(([x, y]) => coin(d, x, y, 13)).join(""), { "clip-path": d.clip(path(glass, {})) }) +
    path(glass, { fill: "none", stroke: "#f4ecff", "stroke-width": 3, opacity: 0.85 }) +
    path("M12 44V88", { stroke: "#ffffff", "stroke-width": 5, "stroke-linecap": "round", opacity: 0.7 }) +
    box(8, 6, 68, 18, 6, { fill: "#7a1238" }) +
    box(9.5, 6.5, 65, 14, 5, {
      fill: d.linear([
        [0, "#ff8aa8"],
        [1, "#e0215a"],
      ]),
    })
  );
}

/** A present, 92 wide and 96 high. */
function drawPresent(d) {
  const paper = "#2f9df4";
  const face = (color) =>
    d.linear([
      [0, tone(color, 0.1)],
      [0.5, color],
      [1, tone(color, -0.1)],
    ]);
  const { full, dark } = metals.gold;
  const loop = "M46 27C36 2 12 0 14 14C15 24 32 28 46 27Z";
  // The second loop is the first one mirrored: x becomes 92 - x, so the knot's side at 46 stays in
  // place and both loops meet there.
  const loops = (looks) =>
    path(loop, looks) + group(path(loop, looks), { transform: "translate(92 0) scale(-1 1)" });
  // The lid comes after the box and overlaps it from 40 to 48. The dark loops are drawn with a
  // stroke of 5, which leaves an outline of 2.5 around the golden ones.
  return (
    shade(46, 94, 96) +
    box(6, 40, 80, 55, 7, { fill: tone(paper, -0.28) }) +
    box(7.5, 42, 77, 51, 6, { fill: face(paper) }) +
    box(37, 42, 18, 51, 0, { fill: face(full) }) +
    box(0, 26, 92, 22, 7, { fill: tone(paper, -0.28) }) +
    box(1.5, 27, 89, 18, 6, { fill: face(tone(paper, 0.05)) }) +
    box(36, 27, 20, 18, 0, { fill: face(full) }) +
    loops({ fill: dark, stroke: dark, "stroke-width": 5, "stroke-linejoin": "round" }) +
    loops({ fill: face(full) }) +
    circle(46, 26, 8.5, { fill: dark }) +
    circle(46, 25.5, 6.8, { fill: face(full) }) +
    path("M8 33H24", { stroke: "#ffffff", "stroke-width": 3.4, "stroke-linecap": "round", opacity: 0.7 })
  );
}

const drawGoods = (d) => {
  // The token's centre is at 47 × 0.54, about 25, after scaling, so the turn around 24, 24 leaves
  // it nearly in place.
  const prop = (icon, color, x, y, turn) =>
    group(token(d, icon, color), { transform: `translate(${x} ${y}) rotate(${turn} 24 24) scale(0.54)` });
  // Jar and present have different offsets because their heights differ, yet both end near 172 to
  // 174, on the same ground. The purse comes after them and the tokens after the purse, from back
  // to front.
  return (
    shifted(drawJar(d), 8, 56, 1.05) +
    shifted(drawPresent(d), 250, 74, 1.05) +
    shade(180, 172, 150) +
    shifted(purse(d), 108, 30, 2.15) +
    prop(icons.refresh[1], "#8b45f2", 80, 124, -12) +
    prop(bulb, "#1e9be8", 226, 124, 10) +
    coin(d, 142, 166, 10) +
    sparkle(100, 44, 6) +
    sparkle(262, 60, 5)
  );
};

/**
 * Shared path and density; with two pixels per unit, the awning is 780 × 156 pixels.
 */
const front = (name, size, draw) => ({
  file: `assets/images/purchase/shop_${name}.webp`,
  size,
  density: 2,
  draw,
});

export const shopFront = [
  front("awning", [WIDTH, 78], drawAwning),
  front("counter", [WIDTH, 150], drawCounter),
  front("goods", [360, 178], drawGoods),
];
