import { BOARD, board } from "../kit/board.mjs";
import { box } from "../kit/drawing.mjs";
import { backArrow, brackets, button, dish, footStrip } from "../kit/panel.mjs";
import { coin, glow } from "../kit/things.mjs";
import { brick, TILE } from "../kit/tile.mjs";

const game = (name) => `assets/images/game/${name}`;

const SLOT = 91;
const TRAY = BOARD - SLOT - 12;

const candies = ["#ff4257", "#ff8a1c", "#ffc91c", "#2fc64a", "#1ea2ff", "#a04dff"];

const colorful = [
  ...candies.map((color, index) => ({
    file: game(`theme_block_colorful_${index + 1}.webp`),
    size: [TILE, TILE],
    quality: 90,
    draw: (d) => brick(d, color),
  })),
  {
    file: game("theme_block_coin_colorful.webp"),
    size: [TILE, TILE],
    quality: 88,
    draw: (d) => brick(d, "#5f35c9", { rim: 3 }) + coin(d, TILE / 2, TILE / 2, 14.6, { plain: true }),
  },
  {
    file: game("theme_block_match_wood.webp"),
    size: [TILE, TILE],
    draw: (d) => hint(d, "#ffd94a", "#fff7cf"),
  },
  {
    file: game("theme_block_focus_colorful.webp"),
    size: [111, 111],
    density: 1,
    draw: (d) => glow(d, 55.5, 55.5, 55, "#f3d9ff", 0.9),
  },
  {
    file: game("theme_board_bg_colorful_d.webp"),
    size: [BOARD, BOARD],
    quality: 60,
    draw: (d) =>
      board(d, {
        frame: ["#7b3fe0", "#4c1fa3", "#1d0844"],
        rim: "#d3b5ff",
        ground: "#160a31",
        hollow: "#25134f",
        hollowShade: "#1a0c3a",
        hollowLight: "#37226f",
      }),
  },
  {
    file: game("candidate_list_bg_colorful_d.webp"),
    size: [TRAY, SLOT],
    quality: 70,
    draw: (d) =>
      dish(d, { width: TRAY, height: SLOT, rim: ["#4a2391", "#6a3ac4"], shade: "#1a0b39", floor: ["#241048", "#2b1556"] }),
  },
  {
    file: game("candidate_safe_bg_colorful_d.webp"),
    size: [SLOT, SLOT],
    quality: 70,
    draw: (d) =>
      dish(d, { width: SLOT, height: SLOT, rim: ["#6a3ac4", "#8f5df0"], shade: "#2a1258", floor: ["#3a1b76", "#462289"] }) +
      brackets(SLOT, "#7d50d6"),
  },
  {
    file: game("candidate_safe_bg_colorful_d2.webp"),
    size: [SLOT, 21.4],
    quality: 80,
    draw: (d) => footStrip(d, { width: SLOT, height: 21.4, face: ["#f6efff", "#e3d4ff"] }),
  },
  ...[
    ["property_btn_bg_colorful_d.webp", ["#ffffff", "#f3ebff"], "#a583dc", 1],
    ["property_btn_bg_focus_colorful_d.webp", ["#a257ff", "#6f22e0"], "#3b0d86", 0.7],
    ["property_btn_bg_disable_colorful_d.webp", ["#d8cfe8", "#cdc2e0"], "#8672ab", 0.3],
  ].map(([name, face, lip, shine]) => ({
    file: game(name),
    size: [93, 40],
    quality: 80,
    draw: (d) => button(d, { width: 93, height: 40, face, lip, shine }),
  })),
  {
    file: game("back_colorful.webp"),
    size: [36, 36],
    draw: (d) => backArrow(d, { side: 36, face: ["#8a52f0", "#5a22bd"], lip: "#2b0b63", arrow: "#ffffff", shine: 0.6 }),
  },
];

/** Marks the only place that still takes a piece. */
function hint(d, color, light) {
  const at = 2.6;
  const side = TILE - 2 * at;
  return (
    box(at, at, side, side, 6, { fill: d.radial([[0, color, 0.15], [0.6, color, 0.3], [1, color, 0.65]], [0.5, 0.5, 0.7]) }) +
    box(at, at, side, side, 6, { fill: "none", stroke: color, "stroke-width": 2.2 }) +
    box(at, at, side, side, 6, { fill: "none", stroke: light, "stroke-width": 0.9 })
  );
}

export const skinPictures = [...colorful];
