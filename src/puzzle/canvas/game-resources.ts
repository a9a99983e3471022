import { loadFonts } from "../../canvas/load-fonts";
import type { Pictures } from "../../canvas/pictures";
import type { GameTheme, ThemeItem } from "../../skins/game-theme";

const pathOf = (item: ThemeItem) => (item.themeType === "png" ? item.pngPath : undefined);

/** The pictures of the first frame in a skin. */
export const firstPictures = (theme: GameTheme): string[] =>
  [
    pathOf(theme.backBtn),
    pathOf(theme.boardBgColor),
    ...theme.blockStyleTypes.map(pathOf),
    pathOf(theme.blockCoinStyleType),
    ...theme.propertyBgList,
    theme.candidateListBg,
    theme.safeCandidateBg,
    "assets/images/game/on_rotate.webp",
    "assets/images/game/progress_divider.png",
    "assets/images/game/task.webp",
    "assets/images/game_over/coin.webp",
    "assets/images/purchase/ic_purchase_coin_add.png",
    "assets/images/task/reward_box.webp",
  ].filter((path) => path !== undefined);

/** The pictures of the first drops and wipes. The first drag must not wait for them. */
export const firstMovePictures = [
  ...[..."0123456789+x", "combo", "good", "great", "excellent", "amazing"].map(
    (name) => `assets/images/score/${name}.webp`,
  ),
  "assets/images/game/candidate_new.webp",
  "assets/images/game/goal.png",
  "assets/images/user_guide/hand.png",
  "assets/images/user_guide/hand_press.png",
];

/** Resolves when a game can be shown completely. What can't be loaded is left out. */
export async function initResource(
  pictures: Pictures,
  theme: GameTheme,
  itemPictures: Iterable<string> = [],
): Promise<void> {
  await Promise.allSettled([
    pictures.preCacheList([...firstPictures(theme), ...itemPictures]),
    loadFonts("12px NunitoBlack", "12px FontIcons"),
  ]);
}
