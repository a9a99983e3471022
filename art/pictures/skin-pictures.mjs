/*
 * Turns the table of skins into a flat list of picture entries, then adds the boards, the page
 * backgrounds and one glow. The small builders take a skin and often its key: the skin gives
 * colours and materials, and the key goes into file names. Each `draw` waits until it is called
 * with a drawing context `d` and then returns markup. Sizes of the slot, tray and buttons are kept
 * here and merged with the skin's colours at that moment.
 */
import { bokeh, hills, lamplight, planks, rays } from "../kit/backgrounds.mjs";
import { BOARD, board } from "../kit/board.mjs";
import { tone } from "../kit/colors.mjs";
import { box, group } from "../kit/drawing.mjs";
import { backArrow, button, dish, footStrip } from "../kit/panel.mjs";
import { coin, glow } from "../kit/things.mjs";
import { TILE } from "../kit/tile.mjs";
import { skins } from "./skins.mjs";

const game = (name) => `assets/images/game/${name}`;

const SLOT = { width: 91, height: 91 };
const STRIP = 21.4;
/**
 * The tray takes what the slot leaves of the board's width, less a gap of 12, so it is BOARD - 103
 * wide and follows a change of either.
 */
const TRAY = { width: BOARD - SLOT.width - 12, height: SLOT.height };
const PROP = { width: 93, height: 40 };
const PAGE = [390, 844];

/** Marks the only place where a piece still fits. */
function hint(d, [color, light]) {
  const at = 2.6;
  const side = TILE - 2 * at;
  const fill = d.radial(
    [
      [0, color, 0],
      [0.55, color, 0.1],
      [1, color, 0.5],
    ],
    [0.5, 0.5, 0.72],
  );
  // All three boxes share one outline. The light line of 0.9 runs along the middle of the coloured
  // one of 2.4 and leaves 0.75 of colour on either side, so it must come last.
  return (
    box(at, at, side, side, 6, { fill }) +
    box(at, at, side, side, 6, { fill: "none", stroke: color, "stroke-width": 2.4 }) +
    box(at, at, side, side, 6, { fill: "none", stroke: light, "stroke-width": 0.9 })
  );
}

/**
 * Numbers in file names start at 1, so the first colour of `theme_block_macaron_#.png` gives
 * `theme_block_macaron_1.png`. A name without # stays as it is, which works for one colour: a
 * second would repeat the same file name.
 */
const blocks = (skin) =>
  skin.colors.map((color, index) => ({
    file: game(skin.blocks.replace("#", index + 1)),
    size: [TILE, TILE],
    draw: (d) => skin.tile(d, color),
  }));

const coinBlock = (skin, name) => ({
  file: game(`theme_block_coin_${name}.webp`),
  size: [TILE, TILE],
  draw: (d) => skin.coinTile(d) + coin(d, TILE / 2, TILE / 2, 14.8, { plain: true }),
});

const match = (skin, name) => ({
  file: game(`theme_block_match_${name}.webp`),
  size: [TILE, TILE],
  draw: (d) => hint(d, skin.hint),
});

const tray = (skin) => ({
  file: game(skin.tray.file),
  size: [TRAY.width, TRAY.height],
  // The skin's values are spread last, so a width or height among them would win over TRAY.
  draw: (d) => dish(d, { ...TRAY, ...skin.tray }),
});

/** The holder slot, its price strip, the prop buttons and, if the skin has its own, the back arrow. */
function surroundings(skin, name) {
  const ending = name === "colorful" ? "_d" : "";
  // The looks in `props` take these prefixes by position. A skin with two looks gets no `disable_`
  // picture, and a fourth look would put the word undefined into its file name.
  const states = ["", "focus_", "disable_"];
  return [
    {
      file: game(`candidate_safe_bg_${name}${ending}.webp`),
      size: [SLOT.width, SLOT.height],
      draw: (d) => dish(d, { ...SLOT, ...skin.slot }),
    },
    {
      file: game(`candidate_safe_bg_${name}${ending}2.webp`),
      size: [SLOT.width, STRIP],
      draw: (d) => footStrip(d, { width: SLOT.width, height: STRIP, face: skin.strip }),
    },
    ...skin.props.map((look, index) => ({
      file: game(`property_btn_bg_${states[index]}${name}${ending}.webp`),
      size: [PROP.width, PROP.height],
      draw: (d) => button(d, { ...PROP, ...look }),
    })),
    ...(skin.arrow
      ? [
          {
            file: game(`back_${name}.webp`),
            size: [36, 36],
            draw: (d) => backArrow(d, { side: 36, ...skin.arrow }),
          },
        ]
      : []),
  ];
}

const boardPicture = (name, colors) => ({
  file: game(`theme_board_bg_${name}.webp`),
  size: [BOARD, BOARD],
  draw: (d) => board(d, colors),
});

const boards = [
  boardPicture("colorful_d", {
    frame: ["#7b3fe0", "#4c1fa3", "#1d0844"],
    rim: "#d3b5ff",
    ground: "#160a31",
    hollow: "#25134f",
    hollowShade: "#1a0c3a",
    hollowLight: "#37226f",
  }),
  boardPicture("wood", {
    frame: ["#b9783c", "#8a5024", "#2a1103"],
    rim: "#f2c78a",
    ground: "#241004",
    hollow: "#3b1e0d",
    hollowShade: "#2b1307",
    hollowLight: "#55301a",
  }),
  boardPicture("purple_gold_gem", {
    frame: ["#ffd76a", "#b87420", "#3a1503"],
    rim: "#fff6cf",
    ground: "#16052a",
    hollow: "#2c0f4c",
    hollowShade: "#1f0937",
    hollowLight: "#45206e",
  }),
  boardPicture("gemstone", {
    frame: ["#3fa6d3", "#17608b", "#041a2e"],
    rim: "#c9f3ff",
    ground: "#051527",
    hollow: "#0d2c48",
    hollowShade: "#082038",
    hollowLight: "#1b4a6e",
  }),
];

const page = (name, draw) => ({ file: game(name), size: PAGE, density: 1.5, quality: 60, draw });

const pages = [
  page(
    "theme_bg_game_wood.webp",
    (d) => planks(d, ...PAGE, "#5b3117") + lamplight(d, ...PAGE, "#ffc47a", "#1c0a02"),
  ),
  page(
    "theme_bg_purple_gold_gem.webp",
    (d) =>
      box(0, 0, ...PAGE, 0, {
        fill: d.linear([
          [0, "#64219c"],
          [0.45, "#421170"],
          [1, "#240741"],
        ]),
      }) +
      rays(...PAGE, "#f3c4ff", 0.05) +
      bokeh(d, ...PAGE, ["#f3a8ff", "#b35bff", "#ff7ad0"], { strength: 0.2 }),
  ),
  page(
    "theme_bg_gemstone.webp",
    (d) =>
      box(0, 0, ...PAGE, 0, {
        fill: d.linear([
          [0, "#1a7fa8"],
          [0.4, "#0d4a70"],
          [1, "#062039"],
        ]),
      }) +
      rays(...PAGE, "#d6f7ff", 0.07) +
      bokeh(d, ...PAGE, ["#9feaff", "#38b6e8"], { strength: 0.2, seed: 11 }),
  ),
  page(
    "theme_bg_macaron.webp",
    () =>
      box(0, 0, ...PAGE, 0, { fill: "#ffeadf" }) +
      hills(...PAGE, ["#fcd9d2", "#f8cfdd", "#ead0f2", "#d5d6f6", "#cbe9e3"]),
  ),
];

/** A skin's picture on the theme page: a corner of its board with a few pieces on it. */
const CORNER = ["1....", "11.22", ".4..2", "44.33", "55533"];

const portrait = (skin, name) => ({
  file: `assets/images/theme/theme_${name}.png`,
  size: [164, 164],
  density: 2,
  draw(d) {
    const [ground, hollow] = skin.portrait;
    const side = 164;
    // Five cells and a margin of 0.4 cells on both sides fill the picture: `step` is 164 / 5.8 =
    // 28.28 and `edge` is 11.31. The rows of CORNER must be as long as there are rows, because one
    // step serves both directions.
    const step = side / (CORNER.length + 0.8);
    const edge = (side - step * CORNER.length) / 2;
    const scale = (step * 1.02) / 36;
    const markup = CORNER.flatMap((row, y) =>
      [...row].map((kind, x) => {
        // The shift by half a tile unit is scaled as well: with a scale of 0.801 the first cell
        // lands at 11.31 - 0.40 = 10.91.
        const place = `translate(${(edge + x * step - 0.5 * scale).toFixed(2)} ${(edge + y * step - 0.5 * scale).toFixed(2)}) scale(${scale.toFixed(3)})`;
        // Digits count colours from 1 and wrap round: with four colours, 5 gives (5 - 1) % 4 = 0,
        // the first one again. A skin with one colour uses it for all pieces.
        const content =
          kind === "."
            ? box(1.5, 1.5, TILE - 3, TILE - 3, 6, { fill: hollow })
            : skin.tile(d, skin.colors[(Number(kind) - 1) % skin.colors.length]);
        return group(content, { transform: place });
      }),
    );
    return (
      box(0, 0, side, side, 20, { fill: tone(ground, -0.06) }) +
      box(0, 0, side, side - 2, 20, {
        fill: d.linear([
          [0, tone(ground, 0.03)],
          [1, ground],
        ]),
      }) +
      markup.join("")
    );
  },
});

/**
 * A skin without `coinTile`, `hint` or `tray` simply lacks that picture, but `slot`, `strip`,
 * `props` and `portrait` are read without a check and must be present.
 */
export const skinPictures = [
  ...Object.entries(skins).flatMap(([name, skin]) => [
    ...blocks(skin),
    ...(skin.coinTile ? [coinBlock(skin, name)] : []),
    ...(skin.hint ? [match(skin, name)] : []),
    ...(skin.tray ? [tray(skin)] : []),
    ...surroundings(skin, name),
    portrait(skin, name),
  ]),
  {
    file: game("theme_block_focus_colorful.webp"),
    size: [111, 111],
    density: 1,
    soft: true,
    draw: (d) => glow(d, 55.5, 55.5, 55, "#a070ff", 0.85),
  },
  ...boards,
  ...pages,
];
