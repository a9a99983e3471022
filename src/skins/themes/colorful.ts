import { type GameTheme, picture, pictureGround, plain } from "../game-theme";
import { sharedLook } from "../shared-look";

/** Bright jewels on a violet night: the skin that the game starts with. */
export const colorful: GameTheme = {
  ...sharedLook,
  name: "colorful",

  // The pages around the games
  appBgColor: pictureGround("assets/images/main/background.webp", 0xff43208c),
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
  progressBarBgBorderColor: 0xff311705,

  // The board and its cells
  boardBgColor: picture("assets/images/game/theme_board_bg_colorful_d.webp"),
  boardBorderGradientColors: [0xfff3f4fc, 0xfff3f4fc],
  blockStyleTypes: [
    picture("assets/images/game/theme_block_colorful_1.webp"),
    picture("assets/images/game/theme_block_colorful_2.webp"),
    picture("assets/images/game/theme_block_colorful_3.webp"),
    picture("assets/images/game/theme_block_colorful_4.webp"),
    picture("assets/images/game/theme_block_colorful_5.webp"),
    picture("assets/images/game/theme_block_colorful_6.webp"),
  ],
  blockCoinStyleType: picture("assets/images/game/theme_block_coin_colorful.webp"),
  blockOutlineColor: 0xff472916,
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
  propertyMarkTextColors: [0xff9d41ef, 0xffffffff],
  propertyMarkBgColors: [0xff200e36, 0xff8000ed],
  propertyMarkBorderColors: [0xff6122a5, 0xff6122a5],
  propertyRewardBtnFillColor: 0xff3a1068,
  propertyRewardBtnAdFillColor: 0xff200e36,
  propertyRewardBtnTimerColor: 0xffc59eff,

  // The game menu and the other dialogs
  gameMenuIconColor: 0xffb71ed1,
  gameMenuIconBgColor: 0xff2d2237,
  gameMenuBgColor: 0xff6789d5,
  gameMenuShadowColor: 0x1a61b6ff,
  gameMenuDividerColor: 0xffced7ea,
  gameMenuRecorderFontColor: 0x80b71ed1,
  gameDialogBgColor: plain(0xff1e232a),
  gameDialogTitleBgColors: [0xffb71ed1, 0xffb71ed1],
  gameDialogBtnBgColors: [0xffcc33e7, 0xff900dc5],
  gameDialogBtnTextColor: 0xffffffff,
  gameDialogMenuItemBgColor: 0x00000000,
  gameOverHintBgColor: 0xcc445da8,
  gameExchangeDialogBgColor: 0xffffe9fb,
  gameExchangeDialogBorderColor: 0xffffffff,
  gameExchangeDialogShadowColor: 0x14c627ff,
  gameExchangeDialogTitleColor: 0xff45063a,
  gameExchangeDialogContainerBgColor: 0xffaa23a1,
  gameExchangeDialogContainerShadowColor: 0x16e62eff,
  gameExchangeDialogCloseBgColor: 0xff441446,
  gameExchangeDialogCloseBorderColor: 0xffd385cf,

  // The game-over page and framed dialogs
  gameOverBgGradientColors: [0xff6b3ed4, 0xff461c95],
  gameOverBgBorderGradientColors: [0xff814be9, 0xff744ad2],
  gameOverBgOuterBorderColor: 0xff5423ac,
  gameOverBgShadowColor: 0xff310f66,
  gameOverReviveProgressColors: [0xffdab5ff, 0xffa26ced],
  gameOverButtonBgGradientColors: [0xff7436e1, 0xff3023ae],
  gameOverButtonBorderColor: 0xff9b6af9,

  // Home, daily pages and the skin picker
  homeLevelBgColor: 0xff56287d,
  homeV2ChallengeCardBgColor: 0xff2d1a49,
  homeV2ChallengeCardBgBorderColor: 0xff411d76,
  calendarTextColor: 0xff9b6af9,
  rewardTextColor: 0xffbb98ff,
  chooseThemeBg: plain(0xff308fff),
  chooseThemePic: "assets/images/theme/theme_colorful.png",
  chooseThemeSmallPic: "assets/images/theme/theme_small_colorful.png",
  chooseThemeUnLockLevel: 0,
  btnBgColor: 0xc9112561,
};
