/*
 * Gathers the skins into one map under each skin's own name, the key that stored choices and
 * unlocks use. Iterating the map follows the order of the array.
 */
import { colorful } from "./themes/colorful";
import { dark } from "./themes/dark";
import { gemstone } from "./themes/gemstone";
import { green } from "./themes/green";
import { macaron } from "./themes/macaron";
import { normal } from "./themes/normal";
import { pink } from "./themes/pink";
import { purpleGoldGem } from "./themes/purple-gold-gem";
import { wood } from "./themes/wood";

const skins = [colorful, normal, dark, wood, purpleGoldGem, pink, green, gemstone, macaron];

export const GameThemes = {
  /** All skins by name. */
  themes: new Map(skins.map((skin) => [skin.name, skin])),
};
