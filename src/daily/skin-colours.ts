import type { CSSProperties } from "react";
import { addressOf } from "../base/address-of";
import { argbToCss, gradientToCss } from "../base/colour";
import type { GameTheme } from "../skins/game-theme";

/** A skin's plates, from its game-over page, for the styles of a whole page: --plate, --deep, --rim and --edge. */
export function skinColours({
  gameOverBgGradientColors: [light, dark],
  gameOverBgBorderGradientColors: edge,
  backBtn,
}: GameTheme): CSSProperties {
  return {
    "--plate": argbToCss(light),
    "--deep": argbToCss(dark),
    "--rim": argbToCss(edge[1]),
    "--edge": gradientToCss(edge),
    "--back": backBtn.themeType === "png" ? `url("${addressOf(backBtn.pngPath)}")` : undefined,
  } as CSSProperties;
}
