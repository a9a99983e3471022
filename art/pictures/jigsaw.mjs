/*
 * Describes two pictures: a dark page with a soft light and faint block shapes, and a glowing
 * crown. The shapes come from a table whose rows are turned into groups of boxes each time the
 * background is drawn.
 */
import { box, group } from "../kit/drawing.mjs";
import { crown, metals } from "../kit/medals.mjs";
import { glow, sparkle } from "../kit/things.mjs";

/** The jigsaw: its background, and the crown for a finished group of levels. */

const [WIDTH, HEIGHT] = [390, 844];

/** Dark pieces in the background: rows of cells, position, size and rotation. */
const DRIFTING = [
  [["##.", ".##"], 44, 96, 26, -14],
  [["#", "#", "##"], 338, 148, 22, 18],
  [["###", ".#."], 372, 470, 26, 12],
  [["##", "##"], 4, 520, 24, -20],
  [["###", "#.."], 66, 792, 28, 16],
  [[".#", "##", ".#"], 322, 780, 24, -10],
];

/**
 * The boxes are 2 smaller than their cells, which leaves a gap between them: a cell of 26 holds a
 * box of 24. Colour and opacity are set once on the group, and the rotation is around the piece's
 * upper left corner, which lands on x, y.
 */
const drift = ([rows, x, y, cell, turn]) =>
  group(
    rows
      .flatMap((row, top) =>
        [...row].map((mark, left) =>
          mark === "#" ? box(left * cell, top * cell, cell - 2, cell - 2, cell * 0.22, {}) : "",
        ),
      )
      .join(""),
    { transform: `translate(${x} ${y}) rotate(${turn})`, fill: "#b48cff", opacity: 0.07 },
  );

export const jigsawPictures = [
  {
    file: "assets/images/casual/theme_casual_bg.webp",
    size: [WIDTH, HEIGHT],
    soft: true,
    density: 1.5,
    // The pieces come last, so the light lies behind them. Some reach past the page, such as the
    // one at 372 with three cells of 26, and are cut at its edge.
    draw: (d) =>
      box(0, 0, WIDTH, HEIGHT, 0, {
        fill: d.linear([
          [0, "#34156a"],
          [0.45, "#2c1259"],
          [1, "#1b0a3b"],
        ]),
      }) +
      glow(d, WIDTH / 2, HEIGHT * 0.38, 330, "#8a45e6", 0.42) +
      DRIFTING.map(drift).join(""),
  },
  {
    file: "assets/images/game_over/crown.webp",
    size: [110, 72],
    draw: (d) =>
      glow(d, 55, 40, 52, "#ffd66b", 0.5) +
      crown(d, 55, 44, 66, metals.gold) +
      sparkle(12, 20, 7, { fill: "#ffffff" }) +
      sparkle(99, 26, 5, { fill: "#ffffff" }),
  },
];
