import { type GameTheme, picture, plain } from "../game-theme";
import { sharedLook } from "../shared-look";
import { coloursFrom } from "../tones";

/** Rose and strawberry pink. */
export const pink: GameTheme = {
  ...sharedLook,
  ...coloursFrom({
    plate: 0xfffff5f6,
    text: 0xff9c2150,
    rim: 0xfffabac8,
    deep: 0xffad2a5b,
    light: 0xffffecf1,
    accent: [0xffdb4079, 0xffb02559],
    grid: [0xffffd9de, 0xfffabac8],
    track: 0xfffabac8,
    veil: 0x99ffe6e6,
  }),

  name: "pink",
  chooseThemeUnLockLevel: 12,

  gameBgColor: plain(0xffffe6e6),
  boardBgColor: plain(0x80ffffff),

  blockStyleTypes: [picture("assets/images/game/theme_block_pink.png")],
  blockCoinStyleType: picture("assets/images/game/theme_block_coin_pink.webp"),
  blockMatchedStyleType: picture("assets/images/game/theme_block_match_pink.webp"),

  backBtn: picture("assets/images/game/back_pink.webp"),
  safeCandidateBg: "assets/images/game/candidate_safe_bg_pink.webp",
  safeCandidateCoinBg: "assets/images/game/candidate_safe_bg_pink2.webp",
  propertyBgList: [
    "assets/images/game/property_btn_bg_pink.webp",
    "assets/images/game/property_btn_bg_focus_pink.webp",
  ],
  propertyRotateAnimIcon: "assets/images/purchase/ic_coin_purchase_rotate_pink.webp",
  propertyRefreshAnimIcon: "assets/images/purchase/ic_coin_purchase_refresh_pink.webp",
  chooseThemePic: "assets/images/theme/theme_pink.png",
};
