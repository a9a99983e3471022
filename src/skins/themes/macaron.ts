import { type GameTheme, picture, pictureBackground, plain } from "../game-theme";
import { sharedLook } from "../shared-look";
import { coloursFrom } from "../tones";

/** Pastel colours with plum. */
export const macaron: GameTheme = {
  ...sharedLook,
  ...coloursFrom({
    plate: 0xfffffaf5,
    text: 0xff6c4290,
    rim: 0xffe8cdea,
    deep: 0xff744a99,
    light: 0xfffff3ea,
    accent: [0xff9560bd, 0xff70439a],
    grid: [0xffeddbee, 0xffd3a9da],
    track: 0xffe8cdea,
    veil: 0x99fff5f0,
  }),

  name: "macaron",
  chooseThemeUnLockLevel: 18,

  gameBgColor: pictureBackground("assets/images/game/theme_bg_macaron.webp", 0xffffeadf),
  boardBgColor: plain(0xccffffff),
  candidateListBg: "assets/images/game/candidate_list_bg_macaron.png",

  blockStyleTypes: [
    picture("assets/images/game/theme_block_macaron_1.png"),
    picture("assets/images/game/theme_block_macaron_2.png"),
    picture("assets/images/game/theme_block_macaron_3.png"),
    picture("assets/images/game/theme_block_macaron_4.png"),
  ],
  // Lines that are about to be wiped take the colour of the piece, which is clear enough.
  blockWillWipeColor: 0x26ffffff,
  blockCoinStyleType: picture("assets/images/game/theme_block_coin_macaron.webp"),
  blockMatchedStyleType: picture("assets/images/game/theme_block_match_macaron.webp"),

  backBtn: picture("assets/images/game/back_macaron.webp"),
  safeCandidateBg: "assets/images/game/candidate_safe_bg_macaron.webp",
  safeCandidateCoinBg: "assets/images/game/candidate_safe_bg_macaron2.webp",
  propertyBgList: [
    "assets/images/game/property_btn_bg_macaron.webp",
    "assets/images/game/property_btn_bg_focus_macaron.webp",
  ],
  propertyRotateAnimIcon: "assets/images/purchase/ic_coin_purchase_rotate_macaron.webp",
  propertyRefreshAnimIcon: "assets/images/purchase/ic_coin_purchase_refresh_macaron.webp",
  chooseThemePic: "assets/images/theme/theme_macaron.png",
};
