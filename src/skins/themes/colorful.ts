import { type GameTheme, picture, pictureBackground, plain } from "../game-theme";
import { sharedLook } from "../shared-look";

/** The default skin: bright jewels on dark violet. */
export const colorful: GameTheme = {
  ...sharedLook,
  name: "colorful",

  // The pages around the games
  appBgColor: pictureBackground("assets/images/main/background.webp", 0xff43208c),
  appBarColors: [0xff4d228d, 0xffd8c6f5, 0xff884be0],
  appCardColors: [0xff5a2fae, 0xffffffff, 0xff8b57e6],

  // The game page and the bar above the board
  gameBgColor: plain(0xff301658),
  gameBarBgColors: [0x00000000, 0xff000000, 0xff2a1047],
  gameBarBorderColors: [0xff49017a, 0xc7000000, 0x00000000],
  gameBarScoreBgColor: 0xff000000,
  gameBarScoreBorderColor: 0xff000000,
  gameBarScoreColor: 0xffc59eff,
  gameBarRecordColor: 0xffc59eff,
  gameBarRoundColor: 0x80c59eff,
  gameBarCoinColor: 0xfff2991e,
  gameBarBtnBgColor: 0xff431c80,
  gameBarBtnShadowColor: 0xff230935,
  backBtn: picture("assets/images/game/back_colorful.webp"),
  progressBarBgColor: 0xff150624,

  // The board and its cells
  boardBgColor: picture("assets/images/game/theme_board_bg_colorful_d.webp"),
  blockStyleTypes: [
    picture("assets/images/game/theme_block_colorful_1.webp"),
    picture("assets/images/game/theme_block_colorful_2.webp"),
    picture("assets/images/game/theme_block_colorful_3.webp"),
    picture("assets/images/game/theme_block_colorful_4.webp"),
    picture("assets/images/game/theme_block_colorful_5.webp"),
    picture("assets/images/game/theme_block_colorful_6.webp"),
  ],
  blockCoinStyleType: picture("assets/images/game/theme_block_coin_colorful.webp"),
  blockBorderColor: 0x00000000,
  boldBlockBorderColor: 0x00000000,
  blockDisabledColor: 0x80000000,
  blockWillWipeColor: 0x26ffffff,
  blockFocusColor: 0xff38154b,
  blockFocusBg: "assets/images/game/theme_block_focus_colorful.webp",
  blockMatchedStyleType: picture("assets/images/game/theme_block_match_wood.webp"),
  blockWipeParticle: "assets/images/game/wipe_particle_colorful.webp",

  // Scores and praise
  dailyBeginToastBgColor: 0xcc000000,

  // The tray and its holder slot
  candidateListBg: "assets/images/game/candidate_list_bg_colorful_d.webp",
  safeCandidateBg: "assets/images/game/candidate_safe_bg_colorful_d.webp",
  safeCandidateCoinBg: "assets/images/game/candidate_safe_bg_colorful_d2.webp",
  safeCoinFontColor: 0xff6846aa,

  // The prop buttons
  propertyBgList: [
    "assets/images/game/property_btn_bg_colorful_d.webp",
    "assets/images/game/property_btn_bg_focus_colorful_d.webp",
    "assets/images/game/property_btn_bg_disable_colorful_d.webp",
  ],
  propertyTextColors: [0xff8744e7, 0xffffffff, 0xffe6d6ff],
  propertyRewardBtnFillColor: 0xff3a1068,
  propertyRewardBtnAdFillColor: 0xff200e36,
  propertyRewardBtnTimerColor: 0xffc59eff,

  // The game-over page and framed dialogs
  gameOverBgGradientColors: [0xff6b3ed4, 0xff461c95],
  gameOverBgBorderGradientColors: [0xff814be9, 0xff744ad2],
  gameOverBgShadowColor: 0xff310f66,
  gameOverReviveProgressColors: [0xffdab5ff, 0xffa26ced],
  gameOverButtonBgGradientColors: [0xff7436e1, 0xff3023ae],
  gameOverButtonBorderColor: 0xff9b6af9,

  // The skin picker
  chooseThemePic: "assets/images/theme/theme_colorful.png",
  chooseThemeUnLockLevel: 0,
};
