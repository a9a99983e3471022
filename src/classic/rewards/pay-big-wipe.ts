import { GameWipeCoinConfig } from "../../config/records/game-configs";
import type { WipedData } from "../../puzzle/rules/wiped-data";
import type { GameServices } from "../game-services";

/** Enough lines at once are worth a coin each. Answers whether these were. */
export function payBigWipe(
  { remoteConfig, coins }: Pick<GameServices, "remoteConfig" | "coins">,
  { lineCount }: Pick<WipedData, "lineCount">,
): boolean {
  const { enable, wipeThreshold } = remoteConfig.read(GameWipeCoinConfig);
  if (!enable || lineCount < wipeThreshold) return false;
  void coins.rewarded(lineCount, "wipe_reward");
  return true;
}
