import { type GameTheme, picture, plain } from "../game-theme";
import { sharedLook } from "../shared-look";
import { coloursFrom } from "../tones";

/** A meadow in the morning. */
export const green: GameTheme = {
  ...sharedLook,
  ...coloursFrom({
    plate: 0xfff9fff3,
    text: 0xff2b6115,
    rim: 0xffbfe39b,
    deep: 0xff2c6a1a,
    light: 0xfff0ffe3,
    accent: [0xff3f8a1f, 0xff2a6612],
    grid: [0xffdcefc9, 0xffbfe39b],
    track: 0xffbfe39b,
    veil: 0x99e9f7da,
  }),

  name: "green",
  chooseThemeUnLockLevel: 8,

  gameBgColor: plain(0xffe9f7da),
  boardBgColor: plain(0xfff9fff3),
  candidateListBg: "assets/images/game/candidate_list_bg_green.png",

  blockStyleTypes: [picture("assets/images/game/theme_block_green.webp")],
  blockCoinStyleType: picture("assets/images/game/theme_block_coin_green.webp"),
  blockMatchedStyleType: picture("assets/images/game/theme_block_match_green.webp"),

  backBtn: picture("assets/images/game/back_green.webp"),
  safeCandidateBg: "assets/images/game/candidate_safe_bg_green.webp",
  safeCandidateCoinBg: "assets/images/game/candidate_safe_bg_green2.webp",
  propertyBgList: [
    "assets/images/game/property_btn_bg_green.webp",
    "assets/images/game/property_btn_bg_focus_green.webp",
  ],
  propertyRotateAnimIcon: "assets/images/purchase/ic_coin_purchase_rotate_green.webp",
  propertyRefreshAnimIcon: "assets/images/purchase/ic_coin_purchase_refresh_green.webp",
  chooseThemePic: "assets/images/theme/theme_green.png",
};
