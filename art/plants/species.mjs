/*
 * Sets out which plant belongs to which activity and how it is drawn. A row of the table holds a
 * title, a pot colour and a drawing function of d and stage, which is either ready-made or
 * returned by a habit that is called with blossoms, colours and places. Those calls run once, when
 * the module loads; the drawing waits until drawPlant in packs.mjs calls the function for each
 * stage from 0 to 3. makePack looks a plant up by its id, and listPlantPacks goes through the
 * whole list to record the packs.
 */
import { path } from "../kit/drawing.mjs";
import * as flower from "./blossoms.mjs";
import {
  apple,
  berries,
  citrus,
  cluster,
  drop,
  lemon,
  monsteraLeaf,
  pineapple,
  strawberry,
  torch,
} from "./fruits.mjs";
import { ball, blade, inked, turned } from "./parts.mjs";
import * as spire from "./spires.mjs";
import { afloat, arches, stalks } from "./stalks.mjs";
import { barrel, column, pads, rosette } from "./succulents.mjs";
import { bamboo, bonsai, bush, palm, tree } from "./trees.mjs";

/** Places of blossoms: [x, height, size]. */
const three = [
  [0, 158, 1.05],
  [-50, 118, 0.85],
  [50, 124, 0.85],
];
/**
 * Five stems, smaller than the three above so that their heads find room side by side. The middle
 * one is the tallest at 166, and height and size fall off to both sides, down to 104 and 0.7.
 * Heights are positive here, while the places given to bush and tree carry a y that is negative
 * for up. The daisy and the cornflower share this one array, so a change shows in both, and code
 * that receives it must leave it as it is.
 */
const many = [
  [0, 166, 0.8],
  [-34, 138, 0.75],
  [36, 142, 0.75],
  [-62, 104, 0.7],
  [64, 108, 0.7],
];

/**
 * Adapts a spire, which is a pair of drawings named open and closed, to stalks. The open one goes
 * where other rows pass their blossom, and the closed one travels among the options. The colour is
 * left undefined, because the spire's drawings were already given their colours when they were
 * made. The looks are spread last, so an entry named closed in them would win over the spire's
 * own; no row below has one.
 */
const spires = ({ open, closed }, looks) => stalks(open, undefined, { closed, ...looks });

/** In the order of the weeks: a plant's number is that of its activity. */
const table = {
  1: ["Tulip", "#3f8ee8", stalks(flower.tulip("#ff4d6d"), "#ff4d6d", { stems: three, leaves: "long" })],
  2: [
    "Daisy",
    "#f2a03c",
    stalks(flower.rays([[14, 30, 11, "#ffffff"]], [10, "#ffc52e"]), "#ffffff", {
      stems: many,
      leaves: "low",
    }),
  ],
  3: [
    "Lavender",
    "#e8c85a",
    spires(spire.lavender("#9a6cf0"), {
      stems: [
        [0, 132, 1],
        [-25, 122, 0.95],
        [26, 126, 0.95],
        [-50, 104, 0.9],
        [52, 108, 0.9],
        [-72, 76, 0.85],
        [74, 80, 0.85],
      ],
      green: "#7fb56a",
      leaves: "long",
      thickness: 3,
    }),
  ],
  4: ["Rose", "#6a4fd0", stalks(flower.rose("#f0344f"), "#f0344f", { stems: three })],
  5: [
    "Strawberry",
    "#7fc94a",
    bush(strawberry, "#ffffff", {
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
    stalks(flower.daffodil("#ffe04a", "#ff9a1f"), "#ffe04a", { stems: three, leaves: "long" }),
  ],
  7: ["Cactus", "#e86a4a", column(flower.rays([[9, 26, 15, "#ff5fa2", "pointed"]], [9, "#ffd84a"]))],
  8: [
    "Hydrangea",
    "#e87aa8",
    bush(cluster("#6f9cf5", "#f3f6ff"), "#8fb4ff", {
      size: 1,
      places: [
        [0, -120, 1],
        [-50, -86, 0.95],
        [50, -88, 0.95],
        [0, -62, 1],
      ],
    }),
  ],
  9: ["Poppy", "#4a9ad8", stalks(flower.poppy("#ff4326"), "#ff4326", { stems: three, leaves: "low" })],
  10: [
    "Lemon tree",
    "#3fa0a8",
    tree((d, stage) => (stage === 3 ? lemon(d) : flower.floret("#ffffff", "#ffe36b")(d)), {
      places: [
        [-50, -98],
        [-4, -100],
        [46, -102],
        [-28, -140],
        [26, -144],
        [0, -178],
      ],
    }),
  ],
  11: ["Hyacinth", "#f0b23c", spires(spire.hyacinth("#ff86c0"), { stems: [[0, 82, 1.25]], leaves: "long" })],
  12: [
    "Gerbera",
    "#5a6fe0",
    stalks(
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
    arches(flower.orchid("#f08ae0", "#c22a8a"), "#f08ae0", {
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
  14: ["Pansy", "#f2a63c", bush(flower.pansy("#7b4ae0", "#ffc93c"), "#7b4ae0", { size: 0.8 })],
  15: [
    "Aloe",
    "#d8603c",
    rosette(torch("#ff7a3c"), { color: "#5fb08a", blades: 11, length: 112, width: 25 }),
  ],
  16: ["Lily", "#5a8ae8", stalks(flower.lily("#ff9ac4", "#b01f5f"), "#ff9ac4", { stems: three })],
  17: [
    "Cherry blossom",
    "#5aa6c8",
    tree((d) => flower.floret("#ffd9e8", "#f0588a")(d), {
      crown: "#ffa9cb",
      bark: "#6a4030",
      size: 0.9,
      bare: true,
    }),
  ],
  18: [
    "Foxglove",
    "#e8b84a",
    spires(spire.foxglove("#c95fd8"), {
      stems: [
        [-14, 92, 1],
        [40, 62, 0.8],
      ],
      leaves: "low",
    }),
  ],
  19: [
    "Tomato",
    "#6f86d8",
    bush(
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
    stalks(flower.iris("#6f5be8", "#ffffff"), "#6f5be8", { stems: three, leaves: "long" }),
  ],
  21: ["Lotus", "#4a7ad8", afloat(flower.lotus("#ff8fbf"), "#ff8fbf")],
  22: [
    "Marigold",
    "#4fa0b8",
    bush(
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
  23: ["Bluebell", "#f0c04a", arches(flower.bell("#5f7df2"), "#5f7df2", { size: 0.95 })],
  24: [
    "Peony",
    "#6ab0a0",
    stalks(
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
  25: ["Blueberry", "#e8935a", bush(berries("#4f6be0"), "#ffffff", { size: 0.95 })],
  26: ["Maple bonsai", "#4f8a9a", bonsai("#f0462e")],
  27: [
    "Snapdragon",
    "#7a6ae0",
    spires(spire.snapdragon("#ff6f7d"), {
      stems: [
        [0, 108, 1],
        [-56, 66, 0.85],
        [56, 72, 0.85],
      ],
      leaves: "low",
    }),
  ],
  28: [
    "Hibiscus",
    "#4ab0a8",
    bush(flower.hibiscus("#ff4f6f"), "#ff4f6f", {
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
    stalks(flower.paradise, "#ff9a1f", {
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
    arches(flower.bell("#ffffff"), "#ffffff", { size: 0.74, count: 6, green: "#3fa84a" }),
  ],
  31: [
    "Cornflower",
    "#f0a23c",
    stalks(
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
    rosette(pineapple, { color: "#4fa85a", blades: 12, length: 104, width: 20, spread: 168 }),
  ],
  33: [
    "Dahlia",
    "#5aa8b0",
    stalks(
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
  34: ["Chilli", "#f2b84a", bush(drop("#f03324"), "#ffffff", { size: 1 })],
  35: [
    "Bleeding heart",
    "#7ab85a",
    arches(flower.bleedingHeart("#ff5f96"), "#ff5f96", { size: 0.9, leaves: "low" }),
  ],
  36: [
    "Dandelion",
    "#4a8ad8",
    stalks(flower.seedHead, "#ffd02e", {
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
    tree((d, stage) => (stage === 3 ? citrus("#ff931f")(d) : flower.floret("#ffffff", "#ffe36b")(d))),
  ],
  38: [
    "Lupin",
    "#f0905a",
    spires(spire.lupin("#4f74ee", "#f4f0ff"), {
      stems: [
        [0, 94, 1],
        [-44, 72, 0.8],
        [44, 78, 0.8],
      ],
      leaves: "fans",
    }),
  ],
  39: [
    "Venus flytrap",
    "#b06ad8",
    stalks(flower.trap, "#8ccb3f", {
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
    bush(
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
    stalks(flower.sunflower, "#ffd02e", {
      stems: [
        [0, 150, 1.5],
        [-56, 104, 0.85],
        [56, 110, 0.85],
      ],
    }),
  ],
  42: ["Prickly pear", "#e8a03c", pads((d) => ball(d, 0, 0, 15, "#f0386a"))],
  43: [
    "Fuchsia",
    "#5ab0a0",
    arches(flower.fuchsia("#f02f6e", "#8a4ae0"), "#f02f6e", { size: 0.8, leaves: "low", count: 4 }),
  ],
  44: [
    "Apple tree",
    "#5a86d8",
    tree((d, stage) => (stage === 3 ? apple("#f0382c")(d) : flower.floret("#ffe3ec", "#ffd84a")(d))),
  ],
  45: [
    "Anemone",
    "#f0b04a",
    stalks(flower.rays([[8, 33, 24, "#7a5af0", "round"]], [10, "#2c1f4a"]), "#7a5af0", {
      stems: three,
      leaves: "low",
    }),
  ],
  46: ["Palm", "#e8704a", palm],
  47: [
    "Forget-me-not",
    "#f0a0b8",
    bush(flower.floret("#6fb4ff", "#ffe04a"), "#9fcaff", {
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
  48: ["Golden barrel", "#7a6ae0", barrel(flower.rays([[10, 26, 13, "#ffc52e", "pointed"]], [8, "#ff8a1c"]))],
  49: [
    "Carnation",
    "#5aa8c8",
    stalks(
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
    arches(flower.bell("#f8fbff"), "#f8fbff", {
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
    stalks(monsteraLeaf, "#2f9a4c", {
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
    bush(cluster("#ff4f7a", "#ffd9e3"), "#ff4f7a", {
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

/**
 * The ids are strings, as object keys are: makePack compares with ===, so it finds "7" but not the
 * number 7. Whole-number keys come out in ascending order however the rows are arranged, and if a
 * number is used twice the later row silently replaces the earlier one. The title does more than
 * label the plant, since translate turns it into a file name: "Lemon tree" is read from
 * names/lemon-tree.txt. Renaming a plant therefore means renaming that file too, or making its
 * pack throws.
 */
export const species = Object.entries(table).map(([id, [title, potColor, draw]]) => ({
  id,
  title,
  potColor,
  draw,
}));
