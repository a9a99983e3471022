/*
 * Describes pictures as plain records with a file, a size and a draw function, most of them made
 * by small builders that fill in the path and the shared settings. Nothing is drawn while the
 * module loads. When a caller runs draw with its context d, the function asks d for gradients or
 * masks where it needs them and returns markup joined from back to front. Coordinates are in the
 * units of the record's own size, so a shape has to be moved when that size changes. The chests
 * reuse the drawing of the first game's chest with other colours and put treasure behind it.
 */
import { tone } from "../kit/colors.mjs";
import { box, circle, ellipse, path, round, roundLine } from "../kit/drawing.mjs";
import { metals } from "../kit/medals.mjs";
import { coin, glow, shifted, sparkle, star } from "../kit/things.mjs";
import { brick, TILE } from "../kit/tile.mjs";
import { drawChest } from "./first-game.mjs";

/** Daily tasks and their luck wheel, chests, trophies, and the question for a rating. */

const task = (name) => `assets/images/task/${name}.webp`;
const gold = metals.gold;

const goldSheen = (d) =>
  d.linear([
    [0, gold.light],
    [0.45, gold.full],
    [1, gold.deep],
  ]);

/**
 * Sets the size of the wheel picture and its centre. The radii in drawWheel are fixed numbers, the
 * largest 149, so a new side moves the centre but doesn't scale the wheel.
 */
const side = 300;
const middle = side / 2;
/** The wheel's colours, starting at the pointer. */
const segmentColors = [
  "#7a35f0",
  "#12a84a",
  "#1478f0",
  "#ee1c48",
  "#7a35f0",
  "#12a84a",
  "#1478f0",
  "#ee1c48",
];

const pointAt = (radius, degrees) => {
  // Taking off 90 puts zero at the top, and angles grow clockwise: pointAt(126, 0) gives "150 24".
  // The result is text for path data, so callers that need x and y apart have to split it.
  const turn = ((degrees - 90) * Math.PI) / 180;
  return `${round(middle + radius * Math.cos(turn))} ${round(middle + radius * Math.sin(turn))}`;
};

/** The page puts the prizes on it. */
function drawWheel(d) {
  const reach = 126;
  const wedges = segmentColors
    .map((color, index) => {
      // Each wedge is centred on a multiple of 45 degrees, so the first runs from -22.5 to 22.5
      // and lies around the top. Eight wedges of 45 fill the circle; another number of colours
      // needs another angle here and in the spokes.
      const [from, to] = [index * 45 - 22.5, index * 45 + 22.5];
      // The arc flags 0 0 1 choose the short way round, clockwise, which holds for any wedge below
      // 180 degrees. The gradient's four coordinates are the middle of the wedge's rim and then
      // the centre of the wheel: 150 24 150 150 for the first.
      return path(
        `M${middle} ${middle}L${pointAt(reach, from)}A${reach} ${reach} 0 0 1 ${pointAt(reach, to)}Z`,
        {
          fill: d.sweep(
            [
              [0, color],
              [0.6, tone(color, 0.04)],
              [1, tone(color, 0.1)],
            ],
            [...pointAt(reach, index * 45).split(" "), middle, middle],
          ),
        },
      );
    })
    .join("");
  const spokes = segmentColors
    .map((_, index) => `M${middle} ${middle}L${pointAt(reach, index * 45 + 22.5)}`)
    .join("");
  // Sixteen lamps give every wedge two. The offset of 11.25 puts them on both sides of each spoke:
  // the spoke at 22.5 degrees lies between lamps at 11.25 and 33.75. An even number keeps the two
  // kinds alternating where the circle closes. Radius 138 is about the middle of the gold ring,
  // which shows from 131 to 144.5.
  const lamps = Array.from({ length: 16 }, (_, index) => {
    // Both values are strings here, so y has to become a number before 1.4 is added, or the plus
    // would join the digits.
    const [x, y] = pointAt(138, index * 22.5 + 11.25).split(" ");
    return (
      circle(x, y, 5.4, { fill: "#7a3a05" }) +
      circle(x, y, 4.3, { fill: index % 2 ? "#fff7c9" : "#ffffff" }) +
      circle(Number(x), Number(y) + 1.4, 2.4, { fill: index % 2 ? "#ffd84a" : "#ffe9f2" })
    );
  }).join("");
  // Each smaller disc leaves a ring of the one before it visible, so the order must go from large
  // to small. The stroke around radius 121 is 10 wide and shades the wedges from 116 out to their
  // edge at 126.
  return (
    circle(middle, middle, 149, { fill: "#2b0b63" }) +
    circle(middle, middle, 146, { fill: "#7a3a05" }) +
    circle(middle, middle, 144.5, { fill: goldSheen(d) }) +
    circle(middle, middle, 131, { fill: "#8a4406" }) +
    wedges +
    path(spokes, { stroke: "#fff3c0", "stroke-width": 2.6, opacity: 0.9 }) +
    circle(middle, middle, reach - 5, {
      fill: "none",
      stroke: "#2b0b63",
      "stroke-width": 10,
      opacity: 0.16,
    }) +
    lamps +
    circle(middle, middle + 2, 31, { fill: "#2b0b63", opacity: 0.35 }) +
    circle(middle, middle, 29, { fill: "#7a3a05" }) +
    circle(middle, middle, 27.4, { fill: goldSheen(d) }) +
    circle(middle, middle, 21, { fill: "#8a4406" }) +
    circle(middle, middle + 0.6, 20, {
      fill: d.radial(
        [
          [0, "#c08bff"],
          [0.6, "#8b45f2"],
          [1, "#6425c9"],
        ],
        [0.5, 0.95, 0.95],
      ),
    }) +
    star(d, middle, middle + 0.5, 14, gold.full)
  );
}

/** The pointer above the wheel. */
function drawPointer(d) {
  // The arc joins two points 42 apart with radius 21, which makes it a half circle around (31,
  // 23). The red jewel uses the same centre, so it has to move with the drop. The tip is at (31,
  // 60).
  const drop = "M31 60C25 46 10 40 10 23A21 21 0 0 1 52 23C52 40 37 46 31 60Z";
  const rounded = { "stroke-linejoin": "round" };
  return (
    path(drop, {
      ...rounded,
      fill: "#2b0b63",
      stroke: "#2b0b63",
      "stroke-width": 6,
      opacity: 0.4,
      transform: "translate(0 2)",
    }) +
    path(drop, { ...rounded, fill: gold.dark, stroke: gold.dark, "stroke-width": 5 }) +
    path(drop, { ...rounded, fill: goldSheen(d), stroke: gold.full, "stroke-width": 1.4 }) +
    circle(31, 23, 14, { fill: gold.dark }) +
    circle(31, 23.6, 12.8, {
      fill: d.radial(
        [
          [0, "#ff9aa8"],
          [0.55, "#f5304f"],
          [1, "#b80f3a"],
        ],
        [0.5, 0.9, 0.95],
      ),
    }) +
    ellipse(26.5, 17.5, 4.6, 2.8, { fill: "#ffffff", opacity: 0.9, transform: "rotate(-38 26.5 17.5)" })
  );
}

const light = {
  file: task("light_effect"),
  size: [150, 150],
  density: 2,
  soft: true,
  draw: (d) => {
    // Fourteen beams start 360 / 14, about 25.7 degrees, apart. Wide ones span 15 degrees and
    // narrow ones 8.8, which leaves gaps of about 13.8. The number must stay even, or two wide
    // beams would meet where the circle closes.
    const beams = Array.from({ length: 14 }, (_, index) => {
      const half = index % 2 ? 4.4 : 7.5;
      const at = (degrees) => {
        const turn = (degrees * Math.PI) / 180;
        return `${round(75 + 74 * Math.cos(turn))} ${round(75 + 74 * Math.sin(turn))}`;
      };
      const angle = (index * 360) / 14;
      return `M75 75L${at(angle - half)}L${at(angle + half)}Z`;
    }).join("");
    // Brightness in the mask becomes opacity, so the beams are full in the centre and have faded
    // to nothing at radius 75, which hides their flat ends at 74.
    const fade = d.mask(
      circle(75, 75, 75, {
        fill: d.radial([
          [0, "#ffffff"],
          [0.45, "#b0b0b0"],
          [0.8, "#303030"],
          [1, "#000000"],
        ]),
      }),
    );
    return glow(d, 75, 75, 66, "#ffd76a", 0.75) + path(beams, { fill: "#fff0b0", opacity: 0.75, mask: fade });
  },
};

/** The picture of a task. */
const sign = (name, draw) => ({ file: task(name), size: [54, 54], density: 2.4, draw });

const starSign = (name, stars) =>
  sign(name, (d) => stars.map(([x, y, radius]) => star(d, x, y, radius)).join("") + sparkle(47, 9, 4.5));

/**
 * Colours of the rows from top to bottom. Five is also the limit for linesSign: with more lines
 * the frame would grow, but no further rows would fill it.
 */
const cellColors = ["#f5304f", "#ff8a1f", "#ffc21f", "#1fc24a", "#1ea2ff"];

/** Rows of bricks that are wiped at once, above the rest. */
const linesSign = (name, lines) =>
  sign(name, (d) => {
    const step = 9;
    // Makes a length of TILE 9.6 long, while the cells are only 9 apart. The overlap of 0.6 closes
    // the seams between bricks. Five columns then run from 4.2 to 49.8, centred on 27.
    const scale = (step + 0.6) / TILE;
    // Centres the rows in the 54 high picture: two lines start at 18 and end at 36, five start at
    // 4.5 and end at 49.5.
    const top = 27 - (lines * step) / 2;
    const rows = cellColors
      .slice(0, lines)
      .flatMap((color, row) =>
        [0, 1, 2, 3, 4].map((col) =>
          shifted(brick(d, color), 4.2 + col * step, top + row * step - 0.3, scale),
        ),
      );
    return (
      box(1.6, top - 2.4, 50.8, lines * step + 4.8, 4, { fill: "#fff3b0" }) +
      box(2.9, top - 1.1, 48.2, lines * step + 2.2, 3, { fill: "#2b0b63" }) +
      rows.join("") +
      sparkle(49, top, 4.5)
    );
  });

const signs = [
  sign("daily", (d) => {
    const ring = (x) => box(x, 5, 5, 10, 2.5, { fill: "#ffd23c" });
    return (
      box(7, 10, 40, 39, 7, { fill: "#5e1030" }) +
      box(7, 9, 40, 37, 7, { fill: "#ffffff" }) +
      path("M7 21V16A7 7 0 0 1 14 9H40A7 7 0 0 1 47 16V21Z", {
        fill: d.linear([
          [0, "#ff7a8c"],
          [1, "#e8264e"],
        ]),
      }) +
      ring(15) +
      ring(34) +
      star(d, 27, 34, 11)
    );
  }),
  starSign("1000", [[27, 28, 19]]),
  starSign("3000", [
    [17, 32, 13],
    [36, 24, 16],
  ]),
  starSign("5000", [
    [13.5, 32, 11.5],
    [40.5, 32, 11.5],
    [27, 24, 16],
  ]),
  sign("round", (d) => {
    // The flag is painted after the pole and its stroke reaches 1.7 past its outline, so the dark
    // rim also crosses the pole and ties the two together.
    const flag = "M17 10C25 5 32 15 45 9V29C32 35 25 25 17 30Z";
    return (
      box(11.5, 6, 5.6, 43, 2.8, { fill: "#7a3a05" }) +
      box(12.5, 7, 3.6, 41, 1.8, { fill: goldSheen(d) }) +
      path(flag, { fill: "#0b5c22", stroke: "#0b5c22", "stroke-width": 3.4, "stroke-linejoin": "round" }) +
      path(flag, {
        fill: d.linear([
          [0, "#8af06a"],
          [0.5, "#2cc746"],
          [1, "#139a38"],
        ]),
      }) +
      star(d, 31, 19.5, 7.5, "#ffffff")
    );
  }),
  sign("combo", (d) => {
    const flame =
      "M27 4C31 14 44 19 43 33C42 44 35 50 27 50C19 50 11 44 11 33C11 26 15 23 17 17C20 19 21 21 22 24C26 18 28 12 27 4Z";
    const heart =
      "M27 25C30 31 35 33 35 39C35 44 31 47 27 47C23 47 19 44 19 39C19 35 22 34 23 31C25 32 25 33 26 34C27 31 27.500 28 27 25Z";
    return (
      path(flame, { fill: "#8f1a02", stroke: "#8f1a02", "stroke-width": 4, "stroke-linejoin": "round" }) +
      path(flame, {
        fill: d.linear([
          [0, "#ffb13a"],
          [0.5, "#ff6a1f"],
          [1, "#f02f2a"],
        ]),
      }) +
      path(heart, {
        fill: d.linear([
          [0, "#fff6b0"],
          [1, "#ffc92e"],
        ]),
      })
    );
  }),
  linesSign("nice", 2),
  linesSign("cool", 3),
  linesSign("great", 4),
  linesSign("excellent", 5),
];

const done = {
  file: task("done"),
  size: [40, 40],
  draw: (d) =>
    circle(20, 21, 18.5, { fill: "#0b5c22" }) +
    circle(20, 19.5, 18.5, { fill: "#d6ffc9" }) +
    circle(20, 19.5, 16, {
      fill: d.linear([
        [0, "#7ce84f"],
        [1, "#1f9e2c"],
      ]),
    }) +
    path("M12 20L17.800 25.600L28.400 14", roundLine("#ffffff", 5, { "stroke-linejoin": "round" })),
};

/**
 * The keys must be those that drawChest reads. The two looks below have no metal, so their straps
 * and lock get its default gold.
 */
const wood = { color: "#b4622a", ink: "#3f1a06", metal: metals.silver, jewel: "#ffc21f" };
const sea = { color: "#1e86f0", ink: "#0b2a66", jewel: "#ffffff" };
const ruby = { color: "#e8244c", ink: "#560a24", jewel: "#ffe14d" };

/** Higher numbers contain more. */
const chest = (number, looks, treasure) => ({
  file: `assets/images/signin/daily_reward_${number}.webp`,
  size: [135, 135],
  density: 2,
  // The treasure comes before the chest, so coins peep out from behind it. At 1.23 the 90 wide
  // chest spans 12 to 122.7, nearly centred in 135, and its base ends near 118.5, on the shadow.
  draw: (d) =>
    ellipse(67.5, 122, 52, 8, { fill: "#000000", opacity: 0.28 }) +
    treasure(d) +
    shifted(drawChest(d, looks), 12, 14, 1.23),
});

/**
 * The first chest returns an empty string rather than nothing, because draw joins the result to
 * other text and undefined would appear in the markup as a word.
 */
const chests = [
  chest(1, wood, () => ""),
  chest(2, sea, (d) => coin(d, 20, 108, 13) + coin(d, 116, 110, 11)),
  chest(
    3,
    ruby,
    (d) =>
      glow(d, 67.5, 66, 66, "#ffd76a", 0.55) +
      coin(d, 16, 104, 14) +
      coin(d, 119, 104, 14) +
      coin(d, 122, 84, 9) +
      sparkle(14, 26, 8) +
      sparkle(122, 18, 10) +
      sparkle(108, 6, 4.5),
  ),
];

/** A shelf for trophies, and its supports. */
const shelf = [
  {
    file: "assets/images/achievement/awards_desktop.webp",
    size: [360, 26],
    density: 2,
    // The light top face ends at 10.2 and overlaps the front face, which starts at 8, so it hides
    // the front's rounded upper corners.
    draw: (d) =>
      box(0, 4, 360, 22, 6, { fill: "#1d0846", opacity: 0.5 }) +
      box(0, 0, 360, 22, 6, { fill: "#4a2005" }) +
      box(1.5, 8, 357, 12.5, 5, {
        fill: d.linear([
          [0, "#c4742f"],
          [1, "#8f4a16"],
        ]),
      }) +
      box(1.5, 1.2, 357, 9, 5, {
        fill: d.linear([
          [0, "#ffd39a"],
          [1, "#eea55a"],
        ]),
      }) +
      box(10, 13.5, 340, 2, 1, { fill: "#ffd39a", opacity: 0.35 }),
  },
  {
    file: "assets/images/achievement/awards_leg.webp",
    size: [16, 100],
    density: 2,
    // The corners are square and the dark rim runs only along the sides, so no line closes the leg
    // at the top or bottom. The gradient goes from left to right.
    draw: (d) =>
      box(0, 0, 16, 100, 0, { fill: "#4a2005" }) +
      box(1.5, 0, 13, 100, 0, {
        fill: d.linear(
          [
            [0, "#b9692a"],
            [0.35, "#dd9148"],
            [1, "#8f4a16"],
          ],
          [0, 0, 1, 0],
        ),
      }),
  },
  {
    file: "assets/images/achievement/awards_date_bg.webp",
    size: [104, 34],
    density: 2.5,
    draw: (d) =>
      box(0, 1, 104, 33, 8, { fill: gold.dark }) +
      box(1.6, 1.6, 100.8, 29.8, 7, { fill: goldSheen(d) }) +
      box(5, 4.8, 94, 23.4, 4.5, {
        fill: d.linear([
          [0, "#fff6c4"],
          [1, "#ffd968"],
        ]),
      }) +
      circle(9.5, 16.5, 1.7, { fill: gold.dark }) +
      circle(94.5, 16.5, 1.7, { fill: gold.dark }),
  },
];

/**
 * Both stars have the same centre and radius, so one can replace the other without a jump.
 */
const rating = [
  { file: "assets/images/rating/rating_full.webp", size: [35, 35], draw: (d) => star(d, 17.5, 18.5, 16) },
  {
    file: "assets/images/rating/rating_empty.webp",
    size: [35, 35],
    draw: (d) => star(d, 17.5, 18.5, 16, "#c6c1d6"),
  },
  {
    file: "assets/images/rating/ios_heart.webp",
    size: [92, 80],
    draw: (d) => {
      const heart =
        "M46 72C20 54 8 42 8 26C8 14 17 7 27 7C35 7 42 11 46 18C50 11 57 7 65 7C75 7 84 14 84 26C84 42 72 54 46 72Z";
      const rounded = { "stroke-linejoin": "round" };
      // The dark stroke of 8 reaches 4 past the heart, which keeps it within 4 to 88 of the 92
      // wide picture. The pink edge then covers 0.75 of that rim.
      return (
        path(heart, { ...rounded, fill: "#7a0a2c", stroke: "#7a0a2c", "stroke-width": 8 }) +
        path(heart, {
          ...rounded,
          fill: d.linear([
            [0, "#ff8a9c"],
            [0.5, "#f5304f"],
            [1, "#c8103c"],
          ]),
          stroke: "#ff6f86",
          "stroke-width": 1.5,
        }) +
        ellipse(25, 20, 9, 5.5, { fill: "#ffffff", opacity: 0.85, transform: "rotate(-36 25 20)" }) +
        sparkle(80, 66, 7) +
        sparkle(11, 62, 4.5)
      );
    },
  },
];

export const dailyPictures = [
  { file: task("wheel"), size: [side, side], density: 2, quality: 82, draw: drawWheel },
  { file: task("anchor"), size: [62, 64], draw: drawPointer },
  light,
  ...signs,
  done,
  ...chests,
  ...shelf,
  ...rating,
];
