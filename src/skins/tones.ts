import type { Colour } from "../base/colour";
import type { GameTheme, Pair } from "./game-theme";

/** The few colours that a skin is derived from. */
interface Tones {
  /** Large calm surfaces: the game bar, the cards of pages. */
  plate: Colour;
  /** Text on a plate. */
  text: Colour;
  /** The border of a plate. */
  rim: Colour;
  /** Small strong surfaces for numbers: the score, the coins, panels in dialogs. */
  deep: Colour;
  /** Numbers on a deep surface. */
  light: Colour;
  /** Buttons, from top to bottom. Their text is white. */
  accent: Pair;
  /** The lines between and around empty cells. Boards with a picture need none. */
  grid?: Pair;
  /** The empty part of a progress bar. */
  track?: Colour;
  /** Drawn over pieces that fit nowhere. */
  veil?: Colour;
}

const withAlpha = (colour: Colour, alpha: number): Colour => ((colour & 0xffffff) | (alpha << 24)) >>> 0;

/** The darker shade of a colour, for shadows. */
const shadeOf = (colour: Colour): Colour =>
  [16, 8, 0].reduce((shade, shift) => shade | ((((colour >>> shift) & 0xff) * 0.7) << shift), 0) + 0xff000000;

/** Derives all colours of a skin from its tones. */
export const coloursFrom = ({
  plate,
  text,
  rim,
  deep,
  light,
  accent,
  grid = [0x00000000, 0x00000000],
  track = deep,
  veil = 0x80000000,
}: Tones) =>
  ({
    appBarColors: [accent[1], light, accent[0]],
    appCardColors: [plate, text, rim],
    gameBarBgColors: [0x00000000, rim, plate],
    gameBarBorderColors: [rim, rim, 0x00000000],
    gameBarScoreBgColor: deep,
    gameBarScoreBorderColor: deep,
    gameBarScoreColor: 0xffffffff,
    gameBarRecordColor: light,
    gameBarRoundColor: text,
    gameBarCoinColor: 0xffffe14d,
    gameBarBtnBgColor: deep,
    gameBarBtnShadowColor: shadeOf(deep),
    progressBarBgColor: track,

    blockBorderColor: grid[0],
    boldBlockBorderColor: grid[1],
    blockDisabledColor: veil,
    // If all pieces have one colour, only this highlight shows which lines would be wiped.
    blockWillWipeColor: 0x59ffffff,
    blockFocusColor: withAlpha(accent[0], 0x80),

    dailyBeginToastBgColor: withAlpha(deep, 0xcc),
    safeCoinFontColor: text,
    propertyTextColors: [text, 0xffffffff],
    propertyRewardBtnFillColor: deep,
    propertyRewardBtnAdFillColor: deep,
    propertyRewardBtnTimerColor: light,

    gameOverBgGradientColors: [accent[1], shadeOf(deep)],
    gameOverBgBorderGradientColors: [rim, accent[0]],
    gameOverBgShadowColor: deep,
    gameOverReviveProgressColors: [light, rim],
    gameOverButtonBgGradientColors: accent,
    gameOverButtonBorderColor: rim,
  }) as const satisfies Partial<GameTheme>;
