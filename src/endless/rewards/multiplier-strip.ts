import { easeInOutCubic } from "../../base/easing";
import type { GameRoundConfig } from "../../config/records/game-round-config";

export const pointerWidth = 40;

/** The pointer's position, from 0 to 1: it slows down at both ends. */
export const pointerAt = (progress: number): number => easeInOutCubic(progress);

/** The multiplier under the middle of the pointer, on a strip of this width. */
export function getMulti(
  { rewardMultiL, rewardMultiW }: Pick<GameRoundConfig, "rewardMultiL" | "rewardMultiW">,
  stripWidth: number,
  progress: number,
): number {
  const whole = rewardMultiW.reduce((sum, weight) => sum + weight, 0);
  const middle = pointerWidth / 2 + (stripWidth - pointerWidth) * pointerAt(progress);
  let end = 0;
  for (const [index, weight] of rewardMultiW.entries()) {
    end += (weight / whole) * stripWidth;
    if (middle <= end) return rewardMultiL[index] ?? 1;
  }
  return rewardMultiL.at(-1) ?? 1;
}
