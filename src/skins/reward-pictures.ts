import { propPictures, type RewardKind } from "../economy/reward-kinds";
import type { GameTheme } from "./game-theme";

/** What rewards look like in a skin, which may have pictures of its own. */
export const rewardPictures = (theme: GameTheme): Readonly<Record<RewardKind, string>> => ({
  ...propPictures,
  coin: theme.propertyCoinAnimIcon,
  refresh: theme.propertyRefreshAnimIcon,
  rotate: theme.propertyRotateAnimIcon,
});
