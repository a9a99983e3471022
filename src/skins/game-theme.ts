import type { Colour } from "../base/colour";

/** A part of a skin that is either a plain colour or a picture. */
export type ThemeItem =
  | { readonly themeType: "color"; readonly color: Colour }
  | { readonly themeType: "png"; readonly pngPath: string };

/** A page's background. A picture also has the colour of its upper edge. */
export type Background = ThemeItem & { readonly color: Colour };

export const plain = (color: Colour): Background => ({ themeType: "color", color });
export const picture = (pngPath: string): ThemeItem => ({ themeType: "png", pngPath });
export const pictureBackground = (pngPath: string, color: Colour): Background => ({
  themeType: "png",
  pngPath,
  color,
});

export type Pair = readonly [Colour, Colour];
type Triple = readonly [Colour, Colour, Colour];

/** One skin. Pairs of colours are gradients from top to bottom, or a normal and a focused state. */
export type GameTheme = Readonly<{
  name: string;

  // The pages around the games
  /** Set if the pages don't use the game's own background. */
  appBgColor?: Background;
  /** The bar at the top: background, text and lower edge. */
  appBarColors: Triple;
  /** Their cards: background, edge, and text, which must also be readable outside of cards. */
  appCardColors: Triple;

  // The game page and the bar above the board
  gameBgColor: Background;
  gameBarBgColors: Triple;
  gameBarBorderColors: Triple;
  gameBarScoreBgColor: Colour;
  gameBarScoreBorderColor: Colour;
  gameBarScoreColor: Colour;
  gameBarRecordColor: Colour;
  gameBarRoundColor: Colour;
  gameBarCoinColor: Colour;
  gameBarBtnBgColor: Colour;
  gameBarBtnShadowColor: Colour;
  gameBarScoreMarkTextColor: Colour;
  backBtn: ThemeItem;
  progressBarBgColor: Colour;

  // The board and its cells
  boardBgColor: ThemeItem;
  blockStyleTypes: readonly [ThemeItem, ...ThemeItem[]];
  blockCoinStyleType: ThemeItem;
  blockBorderColor: Colour;
  boldBlockBorderColor: Colour;
  blockDisabledColor: Colour;
  blockWillWipeColor: Colour;
  blockFocusColor: Colour;
  blockFocusBg?: string;
  blockMatchedStyleType: ThemeItem;
  /** Flies out of a single wiped line. Calm skins have none. */
  blockWipeParticle?: string;
  blockWipeParticleStar: string;

  // Scores and praise
  scoreFontColor: Colour;
  dailyBeginToastBgColor: Colour;

  // The tray and its holder slot
  candidateListBg?: string;
  safeCandidateBg: string;
  safeCandidateCoinBg: string;
  safeCoinFontColor: Colour;

  // The prop buttons
  propertyBgList: readonly [plain: string, focused: string, disabled?: string];
  propertyTextColors: readonly [plain: Colour, focused: Colour, disabled?: Colour];
  propertyRewardBtnFillColor: Colour;
  propertyRewardBtnBorderColors: Pair;
  propertyRewardBtnAdFillColor: Colour;
  propertyRewardBtnAdBorderColor: Colour;
  propertyRewardBtnCoinColor: Colour;
  propertyRewardBtnTimerColor: Colour;

  // Rewards
  propertyCoinAnimIcon: string;
  propertyRotateAnimIcon: string;
  propertyRefreshAnimIcon: string;

  // The game-over page and framed dialogs
  gameOverBgGradientColors: Pair;
  gameOverBgBorderGradientColors: Pair;
  gameOverBgShadowColor: Colour;
  gameOverReviveProgressColors: Pair;
  gameOverButtonBgGradientColors: Pair;
  gameOverButtonBorderColor: Colour;

  // The skin picker
  chooseThemePic: string;
  chooseThemeUnLockLevel: number;
}>;
