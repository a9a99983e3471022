import { tone } from "../kit/colors.mjs";
import { circle, path } from "../kit/drawing.mjs";
import * as flower from "./blossoms.mjs";
import * as habit from "./habits.mjs";
import { ball, blade, bough, inked, leaf, stem, turned } from "./parts.mjs";

const three = [
  [0, 158, 1.05],
  [-50, 118, 0.85],
  [50, 124, 0.85],
];
const many = [
  [0, 166, 0.8],
  [-34, 138, 0.75],
  [36, 142, 0.75],
  [-62, 104, 0.7],
  [64, 108, 0.7],
];

const apple = (color) => (d) =>
  ball(d, 0, 0, 13, color) +
  path("M0 -11Q1 -17 4 -19", { fill: "none", stroke: "#5d3a1c", "stroke-width": 2.4 }) +
  leaf(3, -16, -20, 12, { width: 7 });
const citrus = (color) => (d) => ball(d, 0, 0, 13, color) + leaf(0, -11, -30, 13, { width: 8 });
const drop =
  (color, length = 34) =>
  () =>
    path(`M-6 0Q-9 ${length * 0.6} 3 ${length}Q9 ${length * 0.5} 6 0Z`, inked(color)) +
    path(`M-2 5Q-4 ${length * 0.4} -1 ${length * 0.6}`, {
      fill: "none",
      stroke: "#ffffff",
      "stroke-width": 2,
      "stroke-linecap": "round",
      opacity: 0.7,
    }) +
    path("M-8 2Q0 -7 8 2Z", inked("#4faa3c"));
const strawberry = () =>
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
const berries = (color) => (d) =>
  [
    [-8, 4],
    [8, 5],
    [0, -7],
  ]
    .map(([x, y]) => ball(d, x, y, 9, color))
    .join("");
const cluster = (color, eye) => (d) => {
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
      .map(([x, y]) => turned(flower.floret(color, eye, 4)(d), x, y, x * 2, 0.72))
      .join("")
  );
};
const pineapple = {
  draw: (d, stage) => {
    const size = stage === 3 ? 1 : 0.55;
    const eyes = [];
    for (let row = 0; row < 5; row++)
      for (let at = -2; at <= 2; at++)
        eyes.push(`M${at * 13 + (row % 2) * 6 - 3} ${-18 - row * 13}l5 -5l5 5`);
    return turned(
      [-150, -120, -90, -60, -30]
        .map((angle) => leaf(0, -78, angle, 46, { width: 13, color: "#3f9f4a" }))
        .join("") +
        path("M0 0C-34 0 -36 -84 0 -86C36 -84 34 0 0 0Z", {
          ...inked("#ffb82e", 2.4),
          fill: d.linear([
            [0, "#ffd24a"],
            [1, "#f2921e"],
          ]),
        }) +
        path(eyes.join(""), {
          fill: "none",
          stroke: "#b9650f",
          "stroke-width": 2.2,
          "stroke-linecap": "round",
        }),
      0,
      -48,
      0,
      size,
    );
  },
};
const torch = (color) => ({
  behind: true,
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
const palm = (d, stage) => {
  const height = [18, 62, 112, 130][stage];
  const fronds = [-176, -4, -156, -24, -132, -48, -108, -72];
  const reach = [30, 50, 72, 84][stage];
  const trunk = stage
    ? bough(`M0 4C-8 ${-height * 0.4} 10 ${-height * 0.7} 2 ${-height}`, 8 + stage * 2, "#a87242")
    : "";
  const nuts =
    stage === 3
      ? [
          [-10, 10],
          [10, 11],
          [0, 16],
        ]
          .map(([x, y]) => ball(d, x + 2, y - height, 9, "#8a4f26"))
          .join("")
      : "";
  return (
    trunk +
    fronds
      .map((angle, index) =>
        leaf(2, -height, angle, reach * (index < 4 ? 0.92 : 1), {
          width: reach * 0.24,
          color: tone("#3fae4a", index * 0.008 - 0.02),
        }),
      )
      .join("") +
    nuts
  );
};
const bamboo = (_, stage) => {
  const canes = [
    [0, 196],
    [-24, 160],
    [24, 172],
    [-44, 120],
  ].slice(0, [1, 2, 3, 4][stage]);
  const grown = [0.24, 0.55, 0.85, 1][stage];
  return canes
    .toReversed()
    .map(([x, height]) => {
      let markup = "";
      const top = height * grown;
      for (let y = 0; y < top - 8; y += 30)
        markup += path(
          `M${x - 6} ${2 - y}Q${x} ${-1 - y} ${x + 6} ${2 - y}V${-Math.min(y + 27, top)}H${x - 6}Z`,
          inked("#8cc43f", 2),
        );
      const leaves = [0.55, 0.75, 0.98].map(
        (share, index) =>
          leaf(x, -top * share, index % 2 ? 200 : -22, 36 * grown, { width: 11, color: "#4fae3c" }) +
          leaf(x, -top * share, index % 2 ? 230 : -55, 32 * grown, { width: 10, color: "#5cbd45" }),
      );
      return markup + leaves.join("");
    })
    .join("");
};
const monsteraLeaf = () => {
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

/** In the order of the weeks: a plant's number is that of its activity. */
const table = {
  1: ["Tulip", "#3f8ee8", habit.stalks(flower.tulip("#ff4d6d"), "#ff4d6d", { stems: three, leaves: "long" })],
  2: [
    "Daisy",
    "#f2a03c",
    habit.stalks(flower.rays([[14, 30, 11, "#ffffff"]], [10, "#ffc52e"]), "#ffffff", {
      stems: many,
      leaves: "low",
    }),
  ],
  3: [
    "Lavender",
    "#e8c85a",
    habit.spikes(flower.floret("#a67bf0", "#dcc8ff"), "#a67bf0", {
      stems: [
        [0, 186],
        [-28, 164],
        [28, 168],
        [-56, 132],
        [56, 136],
      ],
      size: 0.8,
      green: "#6fae6a",
    }),
  ],
  4: ["Rose", "#6a4fd0", habit.stalks(flower.rose("#f0344f"), "#f0344f", { stems: three })],
  5: [
    "Strawberry",
    "#7fc94a",
    habit.bush(strawberry, "#ffffff", {
      size: 0.95,
      foliage: { kind: "round" },
      places: [
        [-30, -96, 0.9],
        [30, -92, 0.9],
        [-62, -42, 1],
        [62, -44, 1],
        [0, -58, 1],
        [-26, -14, 1],
        [32, -12, 1],
      ],
    }),
  ],
  6: [
    "Daffodil",
    "#4f7de0",
    habit.stalks(flower.daffodil("#ffe04a", "#ff9a1f"), "#ffe04a", { stems: three, leaves: "long" }),
  ],
  7: ["Cactus", "#e86a4a", habit.column(flower.rays([[9, 26, 15, "#ff5fa2", "pointed"]], [9, "#ffd84a"]))],
  8: [
    "Hydrangea",
    "#e87aa8",
    habit.bush(cluster("#6f9cf5", "#f3f6ff"), "#8fb4ff", {
      size: 1,
      places: [
        [0, -120, 1],
        [-50, -86, 0.95],
        [50, -88, 0.95],
        [0, -62, 1],
      ],
    }),
  ],
  9: ["Poppy", "#4a9ad8", habit.stalks(flower.poppy("#ff4326"), "#ff4326", { stems: three, leaves: "low" })],
  10: [
    "Lemon tree",
    "#3fa0a8",
    habit.tree((d, stage) => (stage === 3 ? citrus("#ffd92e")(d) : flower.floret("#ffffff", "#ffe36b")(d))),
  ],
  11: [
    "Hyacinth",
    "#f0b23c",
    habit.spikes(flower.floret("#ff86c0", "#ffe1ef", 6), "#ff86c0", {
      stems: [
        [0, 168],
        [-44, 126],
        [44, 130],
      ],
      size: 1.25,
    }),
  ],
  12: [
    "Gerbera",
    "#5a6fe0",
    habit.stalks(
      flower.rays(
        [
          [16, 33, 11, "#ff7a1f"],
          [14, 23, 9, "#ffa04a"],
        ],
        [9, "#7a3a12"],
      ),
      "#ff7a1f",
      { stems: three, leaves: "low" },
    ),
  ],
  13: [
    "Orchid",
    "#8acb52",
    habit.arches(flower.orchid("#f08ae0", "#c22a8a"), "#f08ae0", {
      size: 0.82,
      hang: 5,
      leaves: "low",
      stems: [
        [70, 178],
        [-62, 148],
      ],
      count: 4,
    }),
  ],
  14: ["Pansy", "#f2a63c", habit.bush(flower.pansy("#7b4ae0", "#ffc93c"), "#7b4ae0", { size: 0.8 })],
  15: [
    "Aloe",
    "#d8603c",
    habit.rosette(torch("#ff7a3c"), { color: "#5fb08a", blades: 11, length: 112, width: 25 }),
  ],
  16: ["Lily", "#5a8ae8", habit.stalks(flower.lily("#ff9ac4", "#b01f5f"), "#ff9ac4", { stems: three })],
  17: [
    "Cherry blossom",
    "#5aa6c8",
    habit.tree((d) => flower.floret("#ffd9e8", "#f0588a")(d), {
      crown: "#ffa9cb",
      bark: "#6a4030",
      size: 0.9,
      bare: true,
    }),
  ],
  18: [
    "Foxglove",
    "#e8b84a",
    habit.spikes(flower.bell("#c95fd8"), "#c95fd8", {
      stems: [
        [0, 196],
        [-42, 150],
        [42, 158],
      ],
      size: 1.05,
      leaves: "low",
    }),
  ],
  19: [
    "Tomato",
    "#6f86d8",
    habit.bush(
      (d) =>
        ball(d, 0, 0, 15, "#f0382c") +
        [-150, -90, -30]
          .map((angle) => turned(path(blade(11, 6, "pointed"), inked("#4faa3c", 1.2)), 0, -12, angle))
          .join(""),
      "#ffe04a",
      { size: 1 },
    ),
  ],
  20: [
    "Iris",
    "#f0a84a",
    habit.stalks(flower.iris("#6f5be8", "#ffffff"), "#6f5be8", { stems: three, leaves: "long" }),
  ],
  21: ["Lotus", "#4a7ad8", habit.afloat(flower.lotus("#ff8fbf"), "#ff8fbf")],
  22: [
    "Marigold",
    "#4fa0b8",
    habit.bush(
      flower.rays(
        [
          [12, 27, 16, "#ff8a1c", "notched"],
          [10, 20, 13, "#ffa62e", "notched"],
          [8, 13, 10, "#ffc24a", "notched"],
        ],
        [5, "#e86a12", 5],
      ),
      "#ff8a1c",
      { size: 0.84 },
    ),
  ],
  23: ["Bluebell", "#f0c04a", habit.arches(flower.bell("#5f7df2"), "#5f7df2", { size: 0.95 })],
  24: [
    "Peony",
    "#6ab0a0",
    habit.stalks(
      flower.rays(
        [
          [9, 33, 27, "#ff9ac8", "notched"],
          [8, 26, 23, "#ffb3d6", "notched"],
          [7, 18, 18, "#ffcfe5", "notched"],
        ],
        [7, "#ffe08a"],
      ),
      "#ff9ac8",
      { stems: three },
    ),
  ],
  25: ["Blueberry", "#e8935a", habit.bush(berries("#4f6be0"), "#ffffff", { size: 0.95 })],
  26: ["Maple bonsai", "#4f8a9a", habit.tree(undefined, { crown: "#f0562e", bark: "#6a4030", bare: true })],
  27: [
    "Snapdragon",
    "#7a6ae0",
    habit.spikes(flower.floret("#ff7a6b", "#ffe04a", 4), "#ff7a6b", { size: 1.05, leaves: "low" }),
  ],
  28: [
    "Hibiscus",
    "#4ab0a8",
    habit.bush(flower.hibiscus("#ff4f6f"), "#ff4f6f", {
      size: 0.95,
      places: [
        [0, -122, 1],
        [-52, -84, 0.95],
        [52, -86, 0.95],
        [0, -56, 1],
      ],
    }),
  ],
  29: [
    "Bird of paradise",
    "#7a5ad0",
    habit.stalks(flower.paradise, "#ff9a1f", {
      stems: [
        [-6, 162, 1.15],
        [38, 116, 0.85],
      ],
      leaves: "long",
      green: "#3a9a56",
    }),
  ],
  30: [
    "Lily of the valley",
    "#e88aa0",
    habit.arches(flower.bell("#ffffff"), "#ffffff", { size: 0.74, count: 6, green: "#3fa84a" }),
  ],
  31: [
    "Cornflower",
    "#f0a23c",
    habit.stalks(
      flower.rays(
        [
          [10, 32, 17, "#3f6ff0", "notched"],
          [8, 18, 10, "#6a8cf8", "notched"],
        ],
        [7, "#5a3ab0"],
      ),
      "#3f6ff0",
      { stems: many, green: "#5fa86a" },
    ),
  ],
  32: [
    "Pineapple",
    "#4f8fe0",
    habit.rosette(pineapple, { color: "#4fa85a", blades: 12, length: 104, width: 20, spread: 168 }),
  ],
  33: [
    "Dahlia",
    "#5aa8b0",
    habit.stalks(
      flower.rays(
        [
          [14, 34, 14, "#b23ae0", "pointed"],
          [12, 27, 13, "#c95ff0", "pointed"],
          [10, 19, 11, "#df8cfa", "pointed"],
        ],
        [6, "#ffe08a"],
      ),
      "#b23ae0",
      { stems: three },
    ),
  ],
  34: ["Chilli", "#f2b84a", habit.bush(drop("#f03324"), "#ffffff", { size: 1 })],
  35: [
    "Bleeding heart",
    "#7ab85a",
    habit.arches(flower.bleedingHeart("#ff5f96"), "#ff5f96", { size: 0.9, leaves: "low" }),
  ],
  36: [
    "Dandelion",
    "#4a8ad8",
    habit.stalks(flower.seedHead, "#ffd02e", {
      stems: [
        [0, 160, 1.2],
        [-50, 112, 0.9],
        [50, 120, 0.9],
      ],
      leaves: "low",
    }),
  ],
  37: [
    "Orange tree",
    "#6a7ae0",
    habit.tree((d, stage) => (stage === 3 ? citrus("#ff931f")(d) : flower.floret("#ffffff", "#ffe36b")(d))),
  ],
  38: [
    "Lupin",
    "#f0985a",
    habit.spikes(flower.floret("#5a86f5", "#ffffff", 4), "#5a86f5", {
      stems: [
        [0, 192],
        [-44, 152],
        [44, 160],
      ],
      size: 1.15,
      leaves: "low",
    }),
  ],
  39: [
    "Venus flytrap",
    "#b06ad8",
    habit.stalks(flower.trap, "#8ccb3f", {
      stems: [
        [0, 142, 1.1],
        [-48, 104, 0.95],
        [48, 110, 0.95],
        [-76, 58, 0.7],
        [76, 62, 0.7],
      ],
      leaves: "low",
      green: "#6fbb3f",
    }),
  ],
  40: [
    "Poinsettia",
    "#5a9a5a",
    habit.bush(
      flower.rays(
        [
          [7, 34, 17, "#e82a3c", "pointed"],
          [6, 24, 13, "#f8525a", "pointed"],
        ],
        [5, "#ffd84a", 5],
      ),
      "#e82a3c",
      {
        size: 1,
        places: [
          [0, -124, 1],
          [-54, -88, 0.95],
          [54, -90, 0.95],
          [0, -62, 1.05],
        ],
      },
    ),
  ],
  41: [
    "Sunflower",
    "#3f8ee8",
    habit.stalks(flower.sunflower, "#ffd02e", {
      stems: [
        [0, 150, 1.5],
        [-56, 104, 0.85],
        [56, 110, 0.85],
      ],
    }),
  ],
  42: ["Prickly pear", "#e8a03c", habit.pads((d) => ball(d, 0, 0, 15, "#f0386a"))],
  43: [
    "Fuchsia",
    "#5ab0a0",
    habit.arches(flower.fuchsia("#f02f6e", "#8a4ae0"), "#f02f6e", { size: 0.8, leaves: "low", count: 4 }),
  ],
  44: [
    "Apple tree",
    "#5a86d8",
    habit.tree((d, stage) => (stage === 3 ? apple("#f0382c")(d) : flower.floret("#ffe3ec", "#ffd84a")(d))),
  ],
  45: [
    "Anemone",
    "#f0b04a",
    habit.stalks(flower.rays([[8, 33, 24, "#7a5af0", "round"]], [10, "#2c1f4a"]), "#7a5af0", {
      stems: three,
      leaves: "low",
    }),
  ],
  46: ["Palm", "#e8704a", palm],
  47: [
    "Forget-me-not",
    "#f0a0b8",
    habit.bush(flower.floret("#6fb4ff", "#ffe04a"), "#9fcaff", {
      size: 0.95,
      places: [
        [0, -130, 1],
        [-28, -112, 1],
        [30, -112, 1],
        [-54, -84, 1],
        [0, -92, 1],
        [54, -86, 1],
        [-28, -66, 1],
        [28, -64, 1],
        [-66, -48, 0.9],
        [66, -50, 0.9],
        [0, -44, 1],
      ],
    }),
  ],
  48: [
    "Golden barrel",
    "#7a6ae0",
    habit.globe(flower.rays([[10, 26, 13, "#ffc52e", "pointed"]], [8, "#ff8a1c"])),
  ],
  49: [
    "Carnation",
    "#5aa8c8",
    habit.stalks(
      flower.rays(
        [
          [11, 32, 20, "#ff5a5a", "notched"],
          [9, 24, 17, "#ff7d76", "notched"],
          [7, 15, 13, "#ffa49a", "notched"],
        ],
        [3, "#ffd0c6", 0],
      ),
      "#ff5a5a",
      { stems: three, green: "#5fae7a" },
    ),
  ],
  50: ["Bamboo", "#c8553c", bamboo],
  51: [
    "Snowdrop",
    "#8a6ad8",
    habit.arches(flower.bell("#f8fbff"), "#f8fbff", {
      stems: [
        [44, 150],
        [-42, 130],
        [70, 106],
      ],
      count: 2,
      size: 1.1,
      hang: 6,
    }),
  ],
  52: [
    "Monstera",
    "#f09a5a",
    habit.stalks(monsteraLeaf, "#2f9a4c", {
      stems: [
        [0, 138, 1.15],
        [-52, 104, 1.05],
        [52, 110, 1.05],
        [-70, 50, 0.85],
        [72, 54, 0.85],
      ],
      leaves: "none",
      green: "#2f9a4c",
    }),
  ],
  53: [
    "Geranium",
    "#4f9ad0",
    habit.bush(cluster("#ff4f7a", "#ffd9e3"), "#ff4f7a", {
      size: 0.9,
      foliage: { kind: "round", width: 30 },
      places: [
        [0, -130, 1],
        [-52, -96, 0.95],
        [52, -98, 0.95],
        [0, -76, 1],
      ],
    }),
  ],
};

export const species = Object.entries(table).map(([id, [title, potColor, draw]]) => ({
  id,
  title,
  potColor,
  draw,
}));
