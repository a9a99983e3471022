import { type GameTheme, picture, plain } from "../game-theme";
import { sharedLook } from "../shared-look";
import { coloursFrom } from "../tones";

/** Black and muted indigo, for playing at night. */
export const dark: GameTheme = {
  ...sharedLook,
  ...coloursFrom({
    plate: 0xff191b32,
    text: 0xffb4bcf5,
    rim: 0xff3a3d66,
    deep: 0xff0b0c1a,
    light: 0xffd3d8ff,
    accent: [0xff5a63d8, 0xff3c3fa8],
    grid: [0xff2f3359, 0xff6970b8],
  }),

  name: "dark",
  chooseThemeUnLockLevel: 5,

  gameBgColor: plain(0xff000000),
  boardBgColor: plain(0xff191b32),
  candidateListBg: "assets/images/game/candidate_list_bg_dark.png",

  blockStyleTypes: [picture("assets/images/game/theme_block_dark.webp")],
  blockCoinStyleType: picture("assets/images/game/theme_block_coin_dark.webp"),
  blockMatchedStyleType: picture("assets/images/game/theme_block_match_dark.webp"),
  blockWipeParticle: "assets/images/game/wipe_particle_colorful.webp",

  backBtn: picture("assets/images/game/back_dark.webp"),
  safeCandidateBg: "assets/images/game/candidate_safe_bg_dark.webp",
  safeCandidateCoinBg: "assets/images/game/candidate_safe_bg_dark2.webp",
  propertyBgList: [
    "assets/images/game/property_btn_bg_dark.webp",
    "assets/images/game/property_btn_bg_focus_dark.webp",
  ],
  chooseThemePic: "assets/images/theme/theme_dark.png",
};
