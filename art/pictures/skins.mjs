/*
 * Holds one entry per skin, with colours as plain data and materials as functions. `tile` is
 * called with a drawing context and one of `colors`, while `coinTile` gets the context alone and
 * so fixes its own colour. The keys matter too, since picture file names contain them. A part that
 * is left out leads to no picture: `purple_gold_gem` has no coin tile, hint or arrow, and `wood`,
 * `pink` and `gemstone` have no tray. The order in `props` counts, and only `colorful` has a third
 * look.
 */
import { cutStone, jelly, macaron, neon, setStone, timber } from "../kit/materials.mjs";
import { brick } from "../kit/tile.mjs";

/**
 * Drawn around the origin, from the bottom tip at y 7.5 up the left lobe, through the notch at y
 * -3.6 and down the right one. The right half repeats the left with x negated, so a change on one
 * side needs its mirror on the other.
 */
const HEART =
  "M0 7.5C-9 1.5 -8.5 -5.5 -4 -6.2C-1.8 -6.5 -0.5 -5 0 -3.6C0.5 -5 1.8 -6.5 4 -6.2C8.5 -5.5 9 1.5 0 7.5Z";
/**
 * Unlike the heart it leans: the tip lies at the upper right, at (7.5, -7.5), and the short line
 * to (-7, 8.5) before the path closes forms the stalk.
 */
const LEAF = "M-7 6C-8 -3 -1 -8 7.5 -7.5C8 1 3 8 -4 7L-7 8.5Z";
/** Marks a piece's place on light boards. */
const ORANGE = ["#ff9500", "#ffab33"];

/**
 * The materials and colours of each skin. `tile` draws a block in one of the `colors`, and `blocks` is the name of their
 * files, with a # for the number of the colour. `coinTile` is the tile under a coin, and `hint` marks a piece's place.
 * `portrait` has the background and the cells in the skin's own picture. `tray`, `slot`, `strip`, `props` and `arrow`
 * are the colours around the board. Colours of texts are in `src/skins/themes/`.
 */
export const skins = {
  colorful: {
    tile: brick,
    colors: ["#ff4257", "#ff8a1c", "#ffc619", "#2fc64a", "#1ea2ff", "#a04dff"],
    blocks: "theme_block_colorful_#.webp",
    portrait: ["#2a1258", "#1f0c45"],
    // Blocks come from the same `brick` with just a context and a colour. The rim of 3 applies to
    // the coin tile alone, and its violet is not one of the six `colors`.
    coinTile: (d) => brick(d, "#6a3fd6", { rim: 3 }),
    tray: {
      file: "candidate_list_bg_colorful_d.webp",
      rim: ["#4a2391", "#6a3ac4"],
      shade: "#1a0b39",
      floor: ["#241048", "#2b1556"],
    },
    slot: { rim: ["#6a3ac4", "#8f5df0"], shade: "#2a1258", floor: ["#3a1b76", "#462289"] },
    strip: ["#f6efff", "#e3d4ff"],
    props: [
      { face: ["#ffffff", "#f3ebff"], lip: "#a583dc", shine: 1 },
      { face: ["#a257ff", "#6f22e0"], lip: "#3b0d86", shine: 0.7 },
      { face: ["#44217f", "#381a6c"], lip: "#1f0c42", shine: 0.25 },
    ],
    arrow: { face: ["#8a52f0", "#5a22bd"], lip: "#2b0b63", arrow: "#ffffff", shine: 0.6 },
  },
  normal: {
    tile: brick,
    colors: ["#2f7bff"],
    blocks: "theme_block_normal.webp",
    portrait: ["#dfe8ff", "#ffffff"],
    // `colors` has a single entry, so this lighter blue, together with the rim, tells a tile under
    // a coin from an ordinary block.
    coinTile: (d) => brick(d, "#5b96ff", { rim: 3 }),
    hint: ORANGE,
    tray: {
      file: "candidate_list_bg_normal.png",
      rim: ["#c3d2f5", "#d7e2fb"],
      shade: "#e4ebfb",
      floor: ["#ffffff", "#f8faff"],
    },
    slot: { rim: ["#a9c1f5", "#bcd0fa"], shade: "#cfdcf8", floor: ["#e6eeff", "#dfe9ff"] },
    strip: ["#ffffff", "#f1f5ff"],
    props: [
      { face: ["#ffffff", "#f4f7ff"], lip: "#b4c6f0", shine: 1 },
      { face: ["#3d73f0", "#2152c8"], lip: "#143787", shine: 0.6 },
    ],
    arrow: { face: ["#5e90ff", "#3a6fe8"], lip: "#173c8f", arrow: "#ffffff", shine: 0.6 },
  },
  dark: {
    tile: neon,
    colors: ["#6c78ff"],
    blocks: "theme_block_dark.webp",
    portrait: ["#191b32", "#0f1124"],
    // The colour repeats the one in `colors`, so under its coin this tile equals an ordinary
    // block. Change both together to keep them alike.
    coinTile: (d) => neon(d, "#6c78ff"),
    hint: ["#ffc21a", "#fff0b8"],
    tray: {
      file: "candidate_list_bg_dark.png",
      rim: ["#2b2e52", "#3a3d66"],
      shade: "#0c0d1c",
      floor: ["#14162b", "#191b32"],
    },
    slot: { rim: ["#3a3d66", "#4d5288"], shade: "#14162b", floor: ["#20233f", "#272a4c"] },
    strip: ["#262948", "#191b32"],
    props: [
      { face: ["#262948", "#191b32"], lip: "#3a3d66", shine: 0.3 },
      { face: ["#6a73e8", "#454ab8"], lip: "#25286b", shine: 0.5 },
    ],
    arrow: { face: ["#3a3d66", "#282b4e"], lip: "#14162b", arrow: "#d3d8ff", shine: 0.4 },
  },
  wood: {
    tile: timber,
    colors: ["#dfa25b"],
    blocks: "theme_block_wood.webp",
    portrait: ["#5a3418", "#38190a"],
    // The material is that of the blocks, in a darker brown than their `#dfa25b`.
    coinTile: (d) => timber(d, "#b8763a"),
    // Gold suits every dark board.
    hint: ["#ffd94a", "#fff7cf"],
    slot: { rim: ["#b07438", "#cf9350"], shade: "#371a09", floor: ["#54301a", "#613a20"] },
    strip: ["#6a4022", "#5a3418"],
    props: [
      { face: ["#6f4424", "#5a3418"], lip: "#2e1505", shine: 0.35 },
      { face: ["#b9702f", "#8a4a18"], lip: "#4a2206", shine: 0.55 },
    ],
    arrow: { face: ["#c58344", "#94551f"], lip: "#3a1a06", arrow: "#fff0d2", shine: 0.5 },
  },
  purple_gold_gem: {
    tile: setStone,
    colors: ["#f0304f", "#2a7bff", "#12b868", "#a83df0", "#19c8e8"],
    blocks: "theme_block_purple_gold_gem_#.webp",
    portrait: ["#3b1263", "#220a3d"],
    tray: {
      file: "candidate_list_bg_purple_gold_gem.webp",
      rim: ["#e2ac45", "#a8701f"],
      shade: "#180628",
      floor: ["#260c42", "#32125a"],
    },
    slot: { rim: ["#ffd978", "#b97d26"], shade: "#2c0d4a", floor: ["#461776", "#53208a"] },
    strip: ["#4c1a7d", "#3b1263"],
    props: [
      { face: ["#4c1a7d", "#3b1263"], lip: "#c9963a", shine: 0.35 },
      { face: ["#b345e2", "#7a22ae"], lip: "#e2ac45", shine: 0.6 },
    ],
  },
  pink: {
    // Pictures call `tile` with two arguments, so this wrapper adds the heart as the third. Naming
    // `jelly` directly, as other skins do with their materials, would lose the heart.
    tile: (d, color) => jelly(d, color, HEART),
    colors: ["#ff5c92"],
    blocks: "theme_block_pink.png",
    portrait: ["#ffd9de", "#fff5f6"],
    // No heart is passed here, because a coin is painted over the middle of this tile.
    coinTile: (d) => jelly(d, "#ff8fb3"),
    hint: ORANGE,
    slot: { rim: ["#fabac8", "#ffd0da"], shade: "#ffd3dc", floor: ["#ffe6eb", "#fff0f3"] },
    strip: ["#ffffff", "#fff0f3"],
    props: [
      { face: ["#ffffff", "#fff3f5"], lip: "#f5aabd", shine: 1 },
      { face: ["#cc3a70", "#ab2558"], lip: "#7d163c", shine: 0.6 },
    ],
    arrow: { face: ["#ff86ae", "#ee5a8c"], lip: "#a3325f", arrow: "#ffffff", shine: 0.7 },
  },
  green: {
    // The leaf reaches `jelly` through this wrapper, both for the block files and for the pieces
    // in the skin's portrait.
    tile: (d, color) => jelly(d, color, LEAF),
    colors: ["#5cbc2c"],
    blocks: "theme_block_green.webp",
    portrait: ["#d3ecb9", "#f9fff3"],
    coinTile: (d) => jelly(d, "#8ccf5c"),
    hint: ORANGE,
    tray: {
      file: "candidate_list_bg_green.png",
      rim: ["#bfe39b", "#d2eeb6"],
      shade: "#dff2ca",
      floor: ["#f9fff3", "#fdfffa"],
    },
    slot: { rim: ["#a4d477", "#bfe39b"], shade: "#c9e8aa", floor: ["#e2f5cf", "#ebf9dc"] },
    strip: ["#ffffff", "#f3ffe8"],
    props: [
      { face: ["#ffffff", "#f5ffec"], lip: "#a9d67f", shine: 1 },
      { face: ["#408a1e", "#2a6611"], lip: "#183f08", shine: 0.6 },
    ],
    arrow: { face: ["#7ccb4c", "#54a82a"], lip: "#2b6115", arrow: "#ffffff", shine: 0.7 },
  },
  gemstone: {
    tile: cutStone,
    colors: ["#f23a5e", "#ff9d2e", "#17c07a", "#2e8bff", "#b04dff"],
    blocks: "theme_block_gemstone_#.png",
    portrait: ["#0f3654", "#08213a"],
    // The coin tile leaves the skin's own material: it is a `brick` with a rim of 3, as in
    // `colorful` and `normal`, and not a `cutStone`.
    coinTile: (d) => brick(d, "#1c83b0", { rim: 3 }),
    slot: { rim: ["#2f86b0", "#4fb4dc"], shade: "#07182b", floor: ["#0f3654", "#144768"] },
    strip: ["#17496d", "#0f3654"],
    props: [
      { face: ["#17496d", "#0f3654"], lip: "#2f86b0", shine: 0.4 },
      { face: ["#1f8cba", "#0f5680"], lip: "#7fdcff", shine: 0.6 },
    ],
    arrow: { face: ["#2fa0cf", "#156a96"], lip: "#062a44", arrow: "#ffffff", shine: 0.6 },
  },
  macaron: {
    tile: macaron,
    colors: ["#fb94b3", "#86dbb8", "#b994f2", "#fbcf6c"],
    blocks: "theme_block_macaron_#.png",
    portrait: ["#f6e3f0", "#fffaf5"],
    // This violet is a shade of its own and not an entry of `colors`. Those are four, so a piece
    // numbered 5 in the portrait gets the first colour again.
    coinTile: (d) => macaron(d, "#c2a5f0"),
    hint: ORANGE,
    tray: {
      file: "candidate_list_bg_macaron.png",
      rim: ["#e8cdea", "#f1dff2"],
      shade: "#f3e4f3",
      floor: ["#fffaf5", "#fffdfb"],
    },
    slot: { rim: ["#dbb6de", "#e8cdea"], shade: "#ebd3ec", floor: ["#f8e9f7", "#fbf0f8"] },
    strip: ["#ffffff", "#fff6f0"],
    props: [
      { face: ["#ffffff", "#fff8f2"], lip: "#dcbbe0", shine: 1 },
      { face: ["#975fc2", "#6d4098"], lip: "#472567", shine: 0.6 },
    ],
    arrow: { face: ["#c39ae0", "#a274c6"], lip: "#65398a", arrow: "#ffffff", shine: 0.7 },
  },
};
