/*
 * Plays complete endless games on the real engine with a simulated player, to compare ways of
 * dealing. A settings object and a seed go in; the engine reports each tray through the host, and
 * the number of steps, the score and the level names come out. The host, purse and prices are
 * stubs that leave out everything but the dealing.
 */
import { seededRandom } from "../../base/random";
import { allCurves } from "../../config/difficulty/all-curves";
import { endlessDefaultCurve } from "../../config/difficulty/difficult-curves";
import { DynamicDifficultyConfig } from "../../config/difficulty/dynamic-difficulty-config";
import { GameRoundConfig, getProgress } from "../../config/records/game-round-config";
import { GameEngine } from "../engine/game-engine";
import type { GameHost } from "../engine/game-host";
import { Dealer, type DealSettings } from "../rules/dealer";
import { emptyGame } from "../rules/game-data";
import { playGame } from "./play-game";

/**
 * Both bases share the limit on big shapes and the fallback difficulty; they differ in whether the
 * dynamic blocks are switched on.
 */
const byChance = { maxBigCandidate: 1, dynamicDifficulty: DynamicDifficultyConfig.fallback };
const byBoard = {
  ...byChance,
  dynamicDifficulty: { ...DynamicDifficultyConfig.fallback, dynamicBlockOn: true },
};

/** The ways in which endless games can be dealt. */
export const dealings: readonly { readonly name: string; readonly settings: DealSettings }[] = [
  ...allCurves
    .filter(({ name }) => !/daily|activity/.test(name))
    .map((curve) => ({ name: curve.name, settings: { ...byChance, curve } })),
  {
    name: `${endlessDefaultCurve.name}, dynamic`,
    settings: { ...byBoard, curve: endlessDefaultCurve },
  },
];

export interface GameResult {
  readonly steps: number;
  readonly score: number;
  /** The level of each tray; the last one ended the game. */
  readonly levels: readonly string[];
}

/** The same seed gives the same game. */
export function simulateGame(settings: DealSettings, seed: number): GameResult {
  // Filled by the host's refill callback while the game runs, one name per tray.
  const levels: string[] = [];
  const host: GameHost = {
    didPay() {},
    didDrop() {},
    didWipe() {},
    didCompleteRound() {},
    didRefill: ({ level }) => levels.push(level.name),
    didSettle() {},
    didEnd() {},
  };
  // With no coins, no props and a purchase that is always refused, the game is decided by drops
  // alone. The constant style keeps the looks out of the result.
  const engine = new GameEngine(host, {
    dealer: new Dealer(settings, seededRandom(seed)),
    purse: { coins: { balance: 0, buy: async () => false }, props: { rotate: 0, refresh: 0 } },
    tuning: {
      // Progress follows from the score by the fallback rounds, not by a configuration loaded
      // elsewhere.
      getProgress: (score) => getProgress(GameRoundConfig.fallback, score),
      getRotatePropertyPrice: () => 10,
      getRefreshPropertyPrice: () => 60,
      nextStyle: () => 0,
    },
    holder: { price: 0, status: () => "free", onMoveIn: () => 0 },
    // Rethrown, so that an error the engine reports doesn't pass for a normal result.
    reportError: (error) => {
      throw error;
    },
  });
  // The engine has to be started before the player can read its board and tray.
  engine.start(emptyGame);
  playGame(engine);
  engine.dispose();
  return { steps: engine.step, score: engine.score, levels };
}
