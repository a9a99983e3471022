import { propPictures, type RewardKind } from "../economy/reward-kinds";
import type { GameTheme } from "./game-theme";

/** The pictures of rewards; a skin may have its own. */
export const rewardPictures = (theme: GameTheme): Readonly<Record<RewardKind, string>> => ({
  ...propPictures,
  coin: theme.propertyCoinAnimIcon,
  refresh: theme.propertyRefreshAnimIcon,
  rotate: theme.propertyRotateAnimIcon,
});
