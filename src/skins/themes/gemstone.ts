import { type GameTheme, picture, pictureBackground } from "../game-theme";
import { sharedLook } from "../shared-look";
import { coloursFrom } from "../tones";

/** Cut gemstones in deep, clear water. */
export const gemstone: GameTheme = {
  ...sharedLook,
  ...coloursFrom({
    plate: 0xff0f3654,
    text: 0xffbdeaff,
    rim: 0xff2f86b0,
    deep: 0xff08213a,
    light: 0xffd2f2ff,
    accent: [0xff1c83b0, 0xff0f5680],
  }),

  name: "gemstone",
  chooseThemeUnLockLevel: 1,

  gameBgColor: pictureBackground("assets/images/game/theme_bg_gemstone.webp", 0xff2082aa),
  boardBgColor: picture("assets/images/game/theme_board_bg_gemstone.webp"),

  blockStyleTypes: [
    picture("assets/images/game/theme_block_gemstone_1.png"),
    picture("assets/images/game/theme_block_gemstone_2.png"),
    picture("assets/images/game/theme_block_gemstone_3.png"),
    picture("assets/images/game/theme_block_gemstone_4.png"),
    picture("assets/images/game/theme_block_gemstone_5.png"),
  ],
  // Lines that are about to be wiped take the colour of the piece, which is clear enough.
  blockWillWipeColor: 0x26ffffff,
  blockCoinStyleType: picture("assets/images/game/theme_block_coin_gemstone.webp"),
  blockMatchedStyleType: picture("assets/images/game/theme_block_match_wood.webp"),
  blockWipeParticle: "assets/images/game/wipe_particle_colorful.webp",

  backBtn: picture("assets/images/game/back_gemstone.webp"),
  safeCandidateBg: "assets/images/game/candidate_safe_bg_gemstone.webp",
  safeCandidateCoinBg: "assets/images/game/candidate_safe_bg_gemstone2.webp",
  propertyBgList: [
    "assets/images/game/property_btn_bg_gemstone.webp",
    "assets/images/game/property_btn_bg_focus_gemstone.webp",
  ],
  chooseThemePic: "assets/images/theme/theme_gemstone.png",
};
