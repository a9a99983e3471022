/*
 * Checks the colours of each skin in `GameThemes` by computing contrast ratios. `texts` pairs text
 * colours with the backgrounds they are drawn on, and `contrast` blends translucent text into its
 * background before comparing luminances. One test demands enough contrast for reading, the other
 * demands little, so that an empty bar doesn't look filled.
 */
import { expect, test } from "vitest";
import type { Colour } from "../base/colour";
import type { GameTheme, Pair } from "./game-theme";
import { GameThemes } from "./game-themes";

/**
 * Yields red, green and blue from 0 to 255 and drops the top byte, which holds the opacity.
 */
const channels = (colour: Colour) => [16, 8, 0].map((shift) => (colour >>> shift) & 0xff);

/**
 * Blends by the opacity of `colour` and treats the background as opaque. 0x80ffffff on black has
 * opacity 128/255, so each channel becomes 128 and the result is 0x808080, with no opacity byte.
 */
function over(colour: Colour, background: Colour): Colour {
  const opacity = (colour >>> 24) / 255;
  const below = channels(background);
  return channels(colour).reduce(
    (mixed, channel, at) => mixed * 256 + Math.round(channel * opacity + (below[at] ?? 0) * (1 - opacity)),
    0,
  );
}

/**
 * Relative luminance as WCAG defines it, from 0 for black to 1 for white. The channels are made
 * linear before they are weighted.
 */
function luminance(colour: Colour): number {
  const [red = 0, green = 0, blue = 0] = channels(colour)
    .map((channel) => channel / 255)
    .map((value) => (value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4));
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

/**
 * Sorting puts the lighter colour on top, so the ratio is at least 1 whichever way round the
 * colours are. White on black gives 1.05 / 0.05 = 21.
 */
function contrast(text: Colour, background: Colour): number {
  const [light = 0, dark = 0] = [luminance(over(text, background)), luminance(background)].sort(
    (a, b) => b - a,
  );
  return (light + 0.05) / (dark + 0.05);
}

/** The colour in the middle of a gradient, behind its text. */
const middle = ([top, bottom]: Pair): Colour => over((top & 0xffffff) | 0x80000000, bottom);

/** The texts that the app writes on plain colours, with their backgrounds. */
function texts(skin: GameTheme): Record<string, [text: Colour, background: Colour]> {
  const bar = skin.gameBarBgColors[2];
  const [appBar, appBarText] = skin.appBarColors;
  const [card, cardText] = skin.appCardColors;
  return {
    appBar: [appBarText, appBar],
    card: [cardText, card],
    score: [skin.gameBarScoreColor, skin.gameBarScoreBgColor],
    record: [skin.gameBarRecordColor, skin.gameBarScoreBgColor],
    multiple: [skin.gameBarScoreMarkTextColor, skin.gameBarScoreBgColor],
    round: [skin.gameBarRoundColor, bar],
    coins: [skin.gameBarCoinColor, skin.gameBarBtnBgColor],
    menuIcon: [skin.gameBarScoreColor, skin.gameBarBtnBgColor],
    dailyToast: [skin.scoreFontColor, skin.dailyBeginToastBgColor],
    rewardCoins: [skin.propertyRewardBtnCoinColor, skin.propertyRewardBtnFillColor],
    rewardTime: [skin.propertyRewardBtnTimerColor, skin.propertyRewardBtnFillColor],
    gameOver: [0xffffffff, skin.gameOverBgGradientColors[0]],
    gameOverButton: [0xffffffff, middle(skin.gameOverButtonBgGradientColors)],
  };
}

test.each([...GameThemes.themes.values()])("every text of the skin $name is easy to read", (skin) => {
  // Collects the names of failing texts instead of stopping at the first, so a failure lists them
  // all. 4.5 is the WCAG AA minimum for text of normal size.
  const faint = Object.entries(texts(skin))
    .filter(([, [text, background]]) => contrast(text, background) < 4.5)
    .map(([name]) => name);
  // The round in the default skin's bar is only decorative.
  expect(faint).toEqual(skin.name === "colorful" ? ["round"] : []);
});

test.each([...GameThemes.themes.values()])("an empty progress bar of the skin $name looks empty", (skin) => {
  // Equal colours would give 1, so a ratio below 2 keeps the empty track close to the bar behind
  // it.
  expect(contrast(skin.progressBarBgColor, skin.gameBarBgColors[2])).toBeLessThan(2);
});
