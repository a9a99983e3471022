import { type GameTheme, picture, plain } from "../game-theme";
import { sharedLook } from "../shared-look";
import { coloursFrom } from "../tones";

/** Clear blue on white, without decoration. */
export const normal: GameTheme = {
  ...sharedLook,
  ...coloursFrom({
    plate: 0xffffffff,
    text: 0xff1d3f8f,
    rim: 0xffc3d2f5,
    deep: 0xff2353bd,
    light: 0xffeaf1ff,
    accent: [0xff3d6fe0, 0xff1f4db3],
    grid: [0xffe1e6f5, 0xffc3d2f5],
    track: 0xffc3d2f5,
    veil: 0x99f4f4fc,
  }),

  name: "normal",
  chooseThemeUnLockLevel: 0,

  gameBgColor: plain(0xfff4f4fc),
  boardBgColor: plain(0xccffffff),
  candidateListBg: "assets/images/game/candidate_list_bg_normal.png",

  blockStyleTypes: [picture("assets/images/game/theme_block_normal.webp")],
  blockCoinStyleType: picture("assets/images/game/theme_block_coin_normal.webp"),
  blockMatchedStyleType: picture("assets/images/game/theme_block_match_normal.webp"),

  backBtn: picture("assets/images/game/back_normal.webp"),
  safeCandidateBg: "assets/images/game/candidate_safe_bg_normal.webp",
  safeCandidateCoinBg: "assets/images/game/candidate_safe_bg_normal2.webp",
  propertyBgList: [
    "assets/images/game/property_btn_bg_normal.webp",
    "assets/images/game/property_btn_bg_focus_normal.webp",
  ],
  chooseThemePic: "assets/images/theme/theme_normal.png",
};
