/*
 * Plays one level from start to end with fixed settings, an empty purse and seeded randomness, and
 * returns the game so that callers can read its result.
 */
import { ActivityGame } from "../../src/activity/game/activity-game";
import type { BALevel } from "../../src/activity/rules/activity";
import { seededRandom } from "../../src/base/random";
import { activityDefaultCurves } from "../../src/puzzle/difficulty/activity-diff-curve";
import { dailyDefaultCurve } from "../../src/puzzle/difficulty/difficult-curves";
import { playGame } from "../play-game";

/** Plays a level to its end, and calls `watch` before the first drop and after each. The same seed gives the same game. */
export function playLevel(
  level: BALevel,
  attention: number,
  seed: number,
  watch: (game: ActivityGame) => void = () => {},
): ActivityGame {
  const game = new ActivityGame(
    level,
    {
      difficulty: {
        activityDiffCurve: activityDefaultCurves,
        candidateDifficultyDailyScoreConfigs: dailyDefaultCurve,
        maxBigCandidate: 1,
      },
      purse: { coins: { balance: 0, buy: async () => false }, props: { rotate: 0, refresh: 0 } },
      nextStyle: () => 0,
      random: seededRandom(seed),
      // An error ends the simulation instead of distorting its numbers.
      reportError: (error) => {
        throw error;
      },
    },
    { didSettle: () => watch(game) },
  );
  game.start();
  // The player has a generator of its own, so its draws don't shift those of the game.
  playGame(game.engine, { attention, random: seededRandom(seed) });
  // Callers still read progress and engine.step after this.
  game.engine.dispose();
  return game;
}
