import { tone } from "../kit/colors.mjs";
import { box, circle, ellipse, group, path, roundLine } from "../kit/drawing.mjs";
import { glow, shifted, sparkle, star } from "../kit/things.mjs";
import { BLOOM } from "../plants/growth.mjs";
import { drawPlant } from "../plants/packs.mjs";
import { species } from "../plants/species.mjs";

/** The weekly event: its garden, its signs, and the pictures of its lesson. */

const [WIDTH, HEIGHT] = [375, 812];

const cloud = (x, y, size, opacity) =>
  group(
    ellipse(0, 0, 46, 11, {}) + circle(-16, -8, 13, {}) + circle(6, -13, 18, {}) + circle(26, -5, 11, {}),
    { transform: `translate(${x} ${y}) scale(${size})`, fill: "#ffffff", opacity },
  );

/** A range of hills across the whole width, down to the bottom of the picture. */
const hills = (d, heights, colors) => {
  const step = WIDTH / (heights.length - 1);
  const curve = heights
    .slice(1)
    .map((y, at) => `C${step * (at + 0.5)} ${heights[at]} ${step * (at + 0.5)} ${y} ${step * (at + 1)} ${y}`)
    .join("");
  return path(`M0 ${heights[0]}${curve}V${HEIGHT}H0Z`, {
    fill: d.linear([
      [0, colors[0]],
      [1, colors[1]],
    ]),
  });
};

const bush = (d, x, y, size, color) =>
  group(
    [
      [-20, 0, 17],
      [0, -10, 22],
      [21, 0, 16],
    ]
      .map(([cx, cy, r]) =>
        circle(cx, cy, r, {
          fill: d.linear([
            [0, tone(color, 0.09)],
            [1, tone(color, -0.06)],
          ]),
        }),
      )
      .join("") + box(-37, 0, 74, 18, 9, { fill: tone(color, -0.06) }),
    { transform: `translate(${x} ${y}) scale(${size})` },
  );

const fence = (d) => {
  const face = d.linear([
    [0, "#ffffff"],
    [1, "#d9cdf5"],
  ]);
  const rail = (y) =>
    box(-4, y + 2, WIDTH + 8, 7, 2, { fill: "#8d78c4" }) + box(-4, y, WIDTH + 8, 6, 2, { fill: face });
  const pale = (x) =>
    path(`M${x} 500V418L${x + 8} 407L${x + 16} 418V500Z`, { fill: "#8d78c4" }) +
    path(`M${x + 1} 498V418.6L${x + 8} 409L${x + 15} 418.6V498Z`, { fill: face });
  const pales = Array.from({ length: 15 }, (_, index) => pale(index * 26.4 - 6));
  return rail(428) + rail(470) + pales.join("");
};

const tuft = (x, y, size, color) =>
  path("M-9 0Q-8 -9 -13 -15Q-4 -10 -3 -3Q-2 -14 1 -21Q5 -12 4 -3Q7 -11 14 -14Q9 -7 9 0Z", {
    fill: color,
    transform: `translate(${x} ${y}) scale(${size})`,
  });

const blossom = (x, y, size, color) =>
  group(
    [0, 72, 144, 216, 288].map((turn) => circle(0, -4.6, 3.9, { transform: `rotate(${turn})` })).join("") +
      circle(0, 0, 3, { fill: "#ffd84a" }),
    { fill: color, transform: `translate(${x} ${y}) scale(${size})` },
  );

/** The plant's stand, and the plate with its name. */
const pedestal = (d) => {
  const wood = d.sweep(
    [
      [0, "#a8602a"],
      [0.3, "#dd9650"],
      [0.7, "#c67c38"],
      [1, "#83451a"],
    ],
    [112, 0, 263, 0],
  );
  return (
    ellipse(187.5, 552, 98, 17, { fill: "#123f2a", opacity: 0.35 }) +
    path("M116 470H259L250 540Q187 556 125 540Z", { fill: "#4a2005" }) +
    path("M119 470H256L247.5 537Q187 552 127.5 537Z", { fill: wood }) +
    ellipse(187.5, 470, 79, 14, { fill: "#4a2005" }) +
    ellipse(187.5, 468.5, 76.5, 12, { fill: "#c98243" }) +
    ellipse(187.5, 466.5, 76.5, 11.4, {
      fill: d.linear([
        [0, "#ffd9a0"],
        [1, "#eda75c"],
      ]),
    }) +
    ellipse(187.5, 466.5, 56, 7.6, { fill: "none", stroke: "#d99450", "stroke-width": 1.5 }) +
    ellipse(187.5, 466.5, 34, 4.3, { fill: "none", stroke: "#d99450", "stroke-width": 1.5 }) +
    box(136, 480, 103, 32, 9, { fill: "#4a2005" }) +
    box(137.5, 481, 100, 28.5, 8, {
      fill: d.linear([
        [0, "#8a4518"],
        [1, "#6a3010"],
      ]),
    }) +
    [143, 232].map((x) => circle(x, 495.5, 2, { fill: "#ffcf5c" })).join("")
  );
};

const path0 = (d) =>
  path("M150 548Q120 640 60 812H315Q255 640 225 548Z", {
    fill: d.linear([
      [0, "#e9cf9b"],
      [1, "#c79d62"],
    ]),
  }) +
  [
    [176, 575, 20, 6],
    [205, 598, 22, 7],
    [163, 622, 25, 8],
    [212, 652, 28, 9],
    [152, 690, 32, 11],
    [222, 722, 34, 12],
    [140, 764, 40, 14],
  ]
    .map(
      ([x, y, rx, ry]) =>
        ellipse(x, y + 2.5, rx, ry, { fill: "#a27a45" }) + ellipse(x, y, rx, ry, { fill: "#f6e5c2" }),
    )
    .join("");

const ground = {
  file: "assets/images/activity/bg.webp",
  size: [WIDTH, HEIGHT],
  density: 2,
  quality: 84,
  draw: (d) =>
    box(0, 0, WIDTH, HEIGHT, 0, {
      fill: d.linear([
        [0, "#4a2bb4"],
        [0.22, "#7a55e0"],
        [0.42, "#c79bf5"],
        [0.55, "#ffd9dc"],
      ]),
    }) +
    glow(d, 187, 370, 250, "#fff3c9", 0.95) +
    cloud(62, 268, 0.95, 0.5) +
    cloud(322, 240, 1.15, 0.45) +
    cloud(285, 322, 0.7, 0.4) +
    cloud(20, 60, 0.9, 0.13) +
    cloud(350, 120, 1, 0.16) +
    hills(d, [392, 358, 398, 350, 388], ["#a58be8", "#8f7ade"]) +
    hills(d, [414, 398, 420, 392, 424], ["#6fa6a8", "#4d8f8c"]) +
    bush(d, 34, 420, 1.25, "#46a468") +
    bush(d, 338, 418, 1.4, "#3f9c62") +
    bush(d, 100, 426, 0.8, "#57b070") +
    bush(d, 278, 426, 0.8, "#57b070") +
    fence(d) +
    hills(d, [486, 494, 488, 495, 486], ["#74cf5e", "#2f8f4a"]) +
    path0(d) +
    pedestal(d) +
    [
      [22, 520, 1.3],
      [86, 508, 0.9],
      [300, 512, 1],
      [352, 530, 1.4],
      [40, 640, 1.6],
      [330, 650, 1.7],
      [20, 760, 2],
      [350, 770, 2],
    ]
      .map(([x, y, size]) => tuft(x, y, size, "#2f9a4c"))
      .join("") +
    [
      [30, 532, 1, "#ffffff"],
      [62, 548, 1.1, "#ff8fb5"],
      [322, 540, 1.1, "#ffffff"],
      [350, 556, 1, "#ffb347"],
      [24, 606, 1.3, "#b98cff"],
      [346, 612, 1.3, "#ff8fb5"],
      [62, 668, 1.4, "#ffffff"],
      [318, 690, 1.5, "#b98cff"],
      [34, 716, 1.6, "#ffb347"],
      [348, 732, 1.6, "#ffffff"],
    ]
      .map(([x, y, size, color]) => blossom(x, y, size, color))
      .join(""),
};

/** Hangs from above on two ropes. */
const board = {
  file: "assets/images/activity/top_board.webp",
  size: [250, 110],
  draw: (d) => {
    const rope = (x) =>
      path(`M${x} 0V30`, { stroke: "#5b2c0c", "stroke-width": 5 }) +
      path(`M${x} 0V30`, { stroke: "#f1c27d", "stroke-width": 2.6, "stroke-dasharray": "4 2" });
    return (
      rope(48) +
      rope(202) +
      box(2, 24, 246, 84, 18, { fill: "#3f1a04" }) +
      box(4, 25, 242, 79, 16, {
        fill: d.linear([
          [0, "#ffd08a"],
          [0.5, "#e39a4c"],
          [1, "#b96a28"],
        ]),
      }) +
      box(11, 32, 228, 65, 11, { fill: "#3f1a04" }) +
      box(12, 34, 226, 62, 10, {
        fill: d.linear([
          [0, "#6f3613"],
          [1, "#8f4a1d"],
        ]),
      }) +
      ["M16 52Q90 46 234 54", "M16 78Q120 84 234 76"]
        .map((line) => path(line, { fill: "none", stroke: "#612d0e", "stroke-width": 1.8 }))
        .join("") +
      [
        [14, 30, -30],
        [236, 30, 30],
      ]
        .map(([x, y, turn]) =>
          group(
            path("M0 0Q-16 -4 -20 8Q-8 14 0 0Z", { fill: "#4fb54a", stroke: "#226b2a", "stroke-width": 1 }) +
              path("M0 0Q16 -4 20 8Q8 14 0 0Z", { fill: "#63c95a", stroke: "#226b2a", "stroke-width": 1 }),
            { transform: `translate(${x} ${y}) rotate(${turn})` },
          ),
        )
        .join("") +
      blossom(14, 28, 1.5, "#ff8fb5") +
      blossom(236, 28, 1.5, "#ffffff")
    );
  },
};

/** A round button in the game's violet. */
const round = (d, sign) =>
  circle(17.5, 18.4, 16.4, { fill: "#2b0c66" }) +
  circle(17.5, 16.6, 16.2, {
    fill: d.linear([
      [0, "#b084ff"],
      [1, "#7436e1"],
    ]),
  }) +
  circle(17.5, 16.6, 14.9, { fill: "none", stroke: "#ffffff", "stroke-width": 1.4, opacity: 0.45 }) +
  sign;

const looks = { fill: "none", stroke: "#ffffff", "stroke-linecap": "round", "stroke-linejoin": "round" };

const signs = [
  {
    file: "assets/images/activity/help.webp",
    size: [35, 35],
    draw: (d) =>
      round(
        d,
        path("M12.6 13.2a5 5 0 1 1 7.3 4.3q-2.4 1.2 -2.4 3.4", { ...looks, "stroke-width": 3.3 }) +
          circle(17.5, 25.4, 2, { fill: "#ffffff" }),
      ),
  },
  {
    file: "assets/images/activity/settings.webp",
    size: [44, 44],
    draw: (d) =>
      shifted(
        round(
          d,
          [11, 16.6, 22.2].map((y) => path(`M10.5 ${y}H24.5`, { ...looks, "stroke-width": 3 })).join(""),
        ),
        0,
        0,
        44 / 35,
      ),
  },
  {
    file: "assets/images/activity/icon_countdown.webp",
    size: [16, 16],
    draw: () =>
      circle(8, 8.6, 6.9, { fill: "#ffd98a" }) +
      circle(8, 8.6, 4.9, { fill: "#5b2c0c" }) +
      path("M8 5.8V8.8L10 10", { ...looks, stroke: "#fff3dc", "stroke-width": 1.5 }) +
      path("M6.2 1H9.8", { stroke: "#ffd98a", "stroke-width": 2, "stroke-linecap": "round" }),
  },
  {
    /** The page writes a number on it. */
    file: "assets/images/activity/score_target.webp",
    size: [56, 56],
    draw: (d) =>
      circle(28, 29.5, 26, { fill: "#5b1605" }) +
      circle(28, 27.5, 26, {
        fill: d.linear([
          [0, "#ffe27a"],
          [1, "#f08a12"],
        ]),
      }) +
      circle(28, 27.5, 21.5, { fill: "#8f1d2c" }) +
      circle(28, 28.5, 20.5, {
        fill: d.radial([
          [0, "#d8324a"],
          [1, "#a81f37"],
        ]),
      }) +
      circle(28, 28.2, 14.5, { fill: "none", stroke: "#ffffff", "stroke-width": 2.4, opacity: 0.28 }) +
      path("M10.5 17A20.5 20.5 0 0 1 22 7.6", { ...looks, "stroke-width": 2.6, opacity: 0.8 }),
  },
];

const plantOf = (title, stage) => {
  const plant = species.find((plant) => plant.title === title);
  return { plant, stage };
};

/** A picture from a pack inside another picture. */
const potted = (title, stage, x, y, height) => {
  const { plant } = plantOf(title, stage);
  const name = `${title.replaceAll(" ", "")}${stage}`;
  const svg = drawPlant(plant, stage).replaceAll(/id="(d\d+)"|url\(#(d\d+)\)/g, (_, id, url) =>
    id ? `id="${name}${id}"` : `url(#${name}${url})`,
  );
  const placed = `x="${x}" y="${y}" width="${(height * 230) / 300}" height="${height}"`;
  return svg.replace(/width="\d+" height="\d+"/, placed);
};

const frame = (d, content) =>
  box(2, 4, 136, 112, 18, { fill: "#1d0846" }) +
  box(2, 1, 136, 112, 18, {
    fill: d.linear([
      [0, "#ffe3a6"],
      [1, "#e8a04a"],
    ]),
  }) +
  box(6.5, 5.5, 127, 103, 14, {
    fill: d.linear([
      [0, "#8d6be8"],
      [0.6, "#d9b6f7"],
      [1, "#ffe0dc"],
    ]),
  }) +
  content;

const arrow = (d) => {
  const way = "M8 12C48 8 78 24 80 74";
  const tip = "M62 68L80 92L98 68Z";
  const draw = (color, width) =>
    path(way, roundLine(color, width)) +
    path(tip, { fill: color, stroke: color, "stroke-width": width - 9, "stroke-linejoin": "round" });
  return draw("#7a3a08", 17) + draw("#ffc43d", 11) + glow(d, 30, 14, 10, "#ffffff", 0.5);
};

const tile = (d, x, y, color) =>
  box(x, y, 17, 17, 4, { fill: tone(color, -0.24) }) +
  box(x + 0.6, y + 0.4, 15.8, 14.6, 3.6, {
    fill: d.linear([
      [0, tone(color, 0.12)],
      [1, color],
    ]),
  });

const lesson = [
  (d) =>
    frame(
      d,
      box(24, 14, 92, 88, 9, { fill: "#24104a" }) +
        [
          [1, 1, "#ff4257"],
          [3, 1, "#ff4257"],
          [0, 2, "#ff4257"],
          [1, 2, "#ff4257"],
          [2, 2, "#ffc619"],
          [3, 2, "#ff4257"],
          [4, 2, "#ff4257"],
          [1, 3, "#ff4257"],
          [2, 3, "#ff4257"],
          [3, 3, "#ff4257"],
          [2, 4, "#2fc64a"],
        ]
          .map((/** @type {any} */ [col, row, color]) => tile(d, 27 + col * 17.2, 2 + row * 17.2, color))
          .join(""),
    ),
  (d) => frame(d, potted("Tulip", 1, 6, 34, 74) + potted("Tulip", 3, 56, 4, 102) + sparkle(62, 28, 8)),
  (d) =>
    frame(
      d,
      box(12, 84, 116, 11, 4, { fill: "#4a2005" }) +
        box(12, 82, 116, 9, 4, { fill: "#e9a257" }) +
        potted("Rose", 3, 14, 22, 64) +
        potted("Sunflower", 3, 48, 22, 64) +
        potted("Cactus", 3, 82, 22, 64) +
        star(d, 70, 18, 9),
    ),
].map((draw, index) => ({
  file: `assets/images/activity/tutorial${index + 1}.webp`,
  size: [140, 117],
  draw,
}));

/** Silhouettes of the plants of the coming weeks, with hints of their blossoms. */
const upcomingTrophies = species.map(({ id, title }) => ({
  file: `assets/images/achievement/trophy_to_come_${id}.webp`,
  size: [84, 110],
  density: 2,
  quality: 60,
  draw: (d) => {
    const dark = d.filter(
      '<feColorMatrix values="0.08 0.1 0.02 0 0.1 0.06 0.07 0.01 0 0 0.13 0.16 0.03 0 0.24 0 0 0 1 0"/>',
    );
    return `<g filter="${dark}">${potted(title, BLOOM, 0, 0, 110)}</g>`;
  },
}));

export const activityPictures = [
  ...upcomingTrophies,
  ground,
  board,
  ...signs,
  ...lesson,
  { file: "assets/images/activity/tutorial4.webp", size: [106, 104], draw: arrow },
  {
    /** Shown until a plant's own picture has loaded. */
    file: "assets/images/activity/activity_res_empty.webp",
    size: [92, 120],
    draw: () => potted("Tulip", 0, 0, 0, 120),
  },
];
