/*
 * Checks which multiplier getMulti picks along a strip of 346 pixels, with the default weights and
 * with a wide middle segment.
 */
import { expect, test } from "vitest";
import { GameRoundConfig } from "../../config/records/game-round-config";
import { getMulti } from "./multiplier-strip";

test("the segment under the middle of the pointer counts, and wide ones are easy to hit", () => {
  const config = GameRoundConfig.fallback;
  const at = (progress: number) => getMulti(config, 346, progress);
  expect([0, 0.25, 0.4, 0.5, 0.6, 0.75, 1].map(at)).toEqual([5, 5, 3, 10, 7, 2, 2]);

  // The middle segment now spans about 49 to 297 pixels. Progress 0.4 eases to 0.256, which puts
  // the pointer's middle at 20 + 306 × 0.256, about 98.
  const wide = { ...config, rewardMultiW: [1, 1, 10, 1, 1] };
  expect([0, 0.4, 0.5, 0.6, 1].map((progress) => getMulti(wide, 346, progress))).toEqual([5, 10, 10, 10, 2]);
});
