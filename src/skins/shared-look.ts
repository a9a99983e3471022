import type { GameTheme } from "./game-theme";

/** The values that all or most skins share. */
export const sharedLook = {
  gameBarScoreMarkTextColor: 0xffffe14d,

  blockWipeParticleStar: "assets/images/game/wipe_particle_star_colorful.webp",

  scoreFontColor: 0xffffffff,

  propertyRewardBtnBorderColors: [0xffffeeba, 0xfff0a42e],
  propertyRewardBtnAdBorderColor: 0xffffeeba,
  propertyRewardBtnCoinColor: 0xfffeeb6f,
  propertyCoinAnimIcon: "assets/images/game_over/coin.webp",
  propertyRotateAnimIcon: "assets/images/purchase/ic_coin_purchase_rotate.png",
  propertyRefreshAnimIcon: "assets/images/purchase/ic_coin_purchase_refresh.png",
} as const satisfies Partial<GameTheme>;
