import type { Pictures } from "../../canvas/pictures";
import type { GameTheme, ThemeItem } from "../../skins/game-theme";

const pathOf = (item: ThemeItem) => (item.themeType === "png" ? item.pngPath : undefined);

/** What the first frame shows in a skin. */
const firstPictures = (theme: GameTheme): string[] =>
  [
    pathOf(theme.backBtn),
    pathOf(theme.boardBgColor),
    ...theme.blockStyleTypes.map(pathOf),
    pathOf(theme.blockCoinStyleType),
    ...theme.propertyBgList,
    theme.candidateListBg,
    theme.safeCandidateBg,
    "assets/images/game/on_rotate.webp",
  ].filter((path) => path !== undefined);

/** What the first drops and wipes show. */
const soonNeeded = [
  ...[..."0123456789+x", "combo", "good", "great", "excellent", "amazing"].map(
    (name) => `assets/images/score/${name}.webp`,
  ),
  "assets/images/game/goal.png",
];

/** Resolves when a game can be shown whole. A picture that cannot load is reported and left out. */
export async function initResource(pictures: Pictures, theme: GameTheme): Promise<void> {
  await pictures.loadAll(firstPictures(theme));
  void pictures.loadAll(soonNeeded);
}
