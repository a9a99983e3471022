import { addressOf } from "../base/address-of";
import { argbToCss, gradientToCss } from "../base/colour";
import type { GameTheme } from "./game-theme";
import { colorful } from "./themes/colorful";

/** The CSS variables that all pages take from a skin. Text on the accent, plate and deep colours is white. */
export function appColours(skin: GameTheme): Record<`--${string}`, string> {
  const background = skin.appBgColor ?? skin.gameBgColor;
  const [bar, barText, barLine] = skin.appBarColors;
  const [card, cardText, cardLine] = skin.appCardColors;
  const [plate, deep] = skin.gameOverBgGradientColors;
  return {
    "--background": `${argbToCss(background.color)} ${background.themeType === "png" ? `${fileOf(background.pngPath)} center / cover no-repeat` : ""}`,
    "--bar": argbToCss(bar),
    "--bar-text": argbToCss(barText),
    "--bar-line": argbToCss(barLine),
    "--card": argbToCss(card),
    "--card-text": argbToCss(cardText),
    "--card-line": argbToCss(cardLine),
    "--plate": argbToCss(plate),
    "--rim": argbToCss(skin.gameOverBgBorderGradientColors[1]),
    "--deep": argbToCss(deep),
    "--accent": gradientToCss(skin.gameOverButtonBgGradientColors),
    "--back": skin.backBtn.themeType === "png" ? fileOf(skin.backBtn.pngPath) : "none",
  };
}

const fileOf = (path: string) => `url("${addressOf(path)}")`;

/** Home and the shop look the same in all skins. */
export const homeColours = appColours(colorful);
