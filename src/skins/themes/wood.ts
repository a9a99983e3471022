import { type GameTheme, picture, pictureBackground } from "../game-theme";
import { sharedLook } from "../shared-look";
import { coloursFrom } from "../tones";

/** Carved wood in warm light. */
export const wood: GameTheme = {
  ...sharedLook,
  ...coloursFrom({
    plate: 0xff5a3418,
    text: 0xffffdfae,
    rim: 0xff8f5a2c,
    deep: 0xff2e1505,
    light: 0xffffdfae,
    accent: [0xffa85f28, 0xff763b12],
  }),

  name: "wood",
  chooseThemeUnLockLevel: 3,

  gameBgColor: pictureBackground("assets/images/game/theme_bg_game_wood.webp", 0xff744928),
  boardBgColor: picture("assets/images/game/theme_board_bg_wood.webp"),

  blockStyleTypes: [picture("assets/images/game/theme_block_wood.webp")],
  blockCoinStyleType: picture("assets/images/game/theme_block_coin_wood.webp"),
  blockMatchedStyleType: picture("assets/images/game/theme_block_match_wood.webp"),
  blockWipeParticle: "assets/images/game/wipe_particle_colorful.webp",

  backBtn: picture("assets/images/game/back_wood.webp"),
  safeCandidateBg: "assets/images/game/candidate_safe_bg_wood.webp",
  safeCandidateCoinBg: "assets/images/game/candidate_safe_bg_wood2.webp",
  propertyBgList: [
    "assets/images/game/property_btn_bg_wood.webp",
    "assets/images/game/property_btn_bg_focus_wood.webp",
  ],
  chooseThemePic: "assets/images/theme/theme_wood.png",
};
