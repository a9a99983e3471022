import { type GameTheme, plain } from "./game-theme";

/** What every skin has in common, or most of them. */
export const sharedLook = {
  transparentColor: 0x00000000,
  gameBarScoreMarkTextColor: 0xffffe14d,

  boardGameOverCoverColor: [0x00000000, 0xe6000000],
  blockBgColor: 0x00000000,
  blockCoinBorderColor: 0x00000000,
  blockWipeBgColors: [0xffdef1ff, 0xfff1f8ff, 0xfff9fdff, 0xfffdfeff, 0xfffdfeff],
  blockWipeMaskColor: 0x54e2c1a2,
  blockWipeParticleStar: "assets/images/game/wipe_particle_star_colorful.webp",

  scoreBgColor: plain(0x00000000),
  scoreFontColor: 0xffffffff,
  scoreDailyHintFontColor: 0xb2f5a623,
  scoreDialogBgWow: "assets/images/score/wow.webp",
  scoreDialogBgCool: "assets/images/score/cool.webp",
  scoreDialogBgCombo: "assets/images/score/combo.webp",
  scoreDialogBgWellDone: "assets/images/score/well_done.webp",

  propertyRewardBtnBorderColors: [0xffffeeba, 0xfff0a42e],
  propertyRewardBtnAdBorderColor: 0xffffeeba,
  propertyRewardBtnCoinColor: 0xfffeeb6f,
  propertyCoinAnimIcon: "assets/images/game_over/coin.webp",
  propertyRotateAnimIcon: "assets/images/purchase/ic_coin_purchase_rotate.png",
  propertyRefreshAnimIcon: "assets/images/purchase/ic_coin_purchase_refresh.png",

  gameMenuBorderColor: 0x00000000,
  gameMenuFontColor: 0xffffffff,
  gameMenuRankingColor: 0xffffce33,
  gameCoinBarTextColor: plain(0xfff2991e),
  gameExchangeDialogCountColor: 0xffffffff,
  gameExchangeDialogCloseColor: 0xccffffff,

  homeBgGradientColors: [0x00000000, 0x00000000, 0x00000000],
  homeBgGradientStops: [0.0, 0.3, 1.0],
  isInnerShadow: false,
} as const satisfies Partial<GameTheme>;
