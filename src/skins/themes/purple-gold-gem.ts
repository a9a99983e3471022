import { type GameTheme, picture, pictureBackground } from "../game-theme";
import { sharedLook } from "../shared-look";
import { coloursFrom } from "../tones";

/** Purple and gold. */
export const purpleGoldGem: GameTheme = {
  ...sharedLook,
  ...coloursFrom({
    plate: 0xff3b1263,
    text: 0xffffdf94,
    rim: 0xffc9963a,
    deep: 0xff220a3d,
    light: 0xffffe7ab,
    accent: [0xffa035cf, 0xff661a96],
  }),

  name: "purple_gold_gem",
  chooseThemeUnLockLevel: 4,

  gameBgColor: pictureBackground("assets/images/game/theme_bg_purple_gold_gem.webp", 0xff68259f),
  boardBgColor: picture("assets/images/game/theme_board_bg_purple_gold_gem.webp"),
  candidateListBg: "assets/images/game/candidate_list_bg_purple_gold_gem.webp",

  blockStyleTypes: [
    picture("assets/images/game/theme_block_purple_gold_gem_1.webp"),
    picture("assets/images/game/theme_block_purple_gold_gem_2.webp"),
    picture("assets/images/game/theme_block_purple_gold_gem_3.webp"),
    picture("assets/images/game/theme_block_purple_gold_gem_4.webp"),
    picture("assets/images/game/theme_block_purple_gold_gem_5.webp"),
  ],
  // Lines that are about to be wiped take the colour of the piece, which is clear enough.
  blockWillWipeColor: 0x26ffffff,
  blockCoinStyleType: picture("assets/images/game/theme_block_coin_colorful.webp"),
  blockMatchedStyleType: picture("assets/images/game/theme_block_match_wood.webp"),
  blockFocusBg: "assets/images/game/theme_block_focus_colorful.webp",
  blockWipeParticle: "assets/images/game/wipe_particle_colorful.webp",

  backBtn: picture("assets/images/game/back_colorful.webp"),
  safeCandidateBg: "assets/images/game/candidate_safe_bg_purple_gold_gem.webp",
  safeCandidateCoinBg: "assets/images/game/candidate_safe_bg_purple_gold_gem2.webp",
  propertyBgList: [
    "assets/images/game/property_btn_bg_purple_gold_gem.webp",
    "assets/images/game/property_btn_bg_focus_purple_gold_gem.webp",
  ],
  chooseThemePic: "assets/images/theme/theme_purple_gold_gem.png",
};
