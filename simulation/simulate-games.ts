/*
 * Lists the ways of dealing to compare, and plays one game for a given dealing and seed. The
 * settings build on each other by spreading, so a change to the chance-based ones also reaches the
 * board-based and default ones. A game runs on the real engine with stubbed services: nothing can
 * be bought, and the holder costs nothing. The engine reports each refill through a callback, so
 * the levels are complete only after playing has ended.
 */
import { seededRandom } from "../src/base/random";
import { GamePropertyConfig } from "../src/config/records/game-property-config";
import { GameRoundConfig, getProgress } from "../src/config/records/game-round-config";
import { allCurves } from "../src/puzzle/difficulty/all-curves";
import { endlessDefaultCurve } from "../src/puzzle/difficulty/difficult-curves";
import { DynamicDifficultyConfig } from "../src/puzzle/difficulty/dynamic-difficulty-config";
import { GameEngine } from "../src/puzzle/engine/game-engine";
import { Dealer, type DealSettings } from "../src/puzzle/rules/dealer";
import { emptyGame } from "../src/puzzle/rules/game-data";
import { playGame } from "./play-game";

const byChance = {
  curveBy: "round" as const,
  maxBigCandidate: 1,
  dynamicDifficulty: DynamicDifficultyConfig.fallback,
};
/**
 * Differs from dealing by chance only in `dynamicBlockOn`; the rest of the fallback stays as it
 * is.
 */
const byBoard = {
  ...byChance,
  dynamicDifficulty: { ...DynamicDifficultyConfig.fallback, dynamicBlockOn: true },
};

interface Dealing {
  readonly name: string;
  readonly settings: DealSettings;
  /** Of the player, who notices every place by default. */
  readonly attention?: number;
}

const byDefault = { ...byChance, curve: endlessDefaultCurve };

/** All ways to deal endless games, and the default one also with less attentive players. */
export const dealings: readonly Dealing[] = [
  ...allCurves
    .filter(({ name }) => !/daily|activity/.test(name))
    .map((curve) => ({ name: curve.name, settings: { ...byChance, curve } })),
  {
    name: `${endlessDefaultCurve.name}, dynamic`,
    settings: { ...byBoard, curve: endlessDefaultCurve },
  },
  { name: `${endlessDefaultCurve.name}, casual player`, settings: byDefault, attention: 0.5 },
  { name: `${endlessDefaultCurve.name}, beginner`, settings: byDefault, attention: 0.2 },
];

export interface GameResult {
  readonly steps: number;
  readonly score: number;
  /** The difficulty level of each tray; the last one ended the game. */
  readonly levels: readonly string[];
}

/** The same seed gives the same game. */
export function simulateGame({ settings, attention = 1 }: Dealing, seed: number): GameResult {
  const levels: string[] = [];
  const engine = new GameEngine(
    { didRefill: ({ level }) => levels.push(level.name) },
    {
      dealer: new Dealer(settings, seededRandom(seed)),
      purse: { coins: { balance: 0, buy: async () => false }, props: { rotate: 0, refresh: 0 } },
      tuning: {
        // Calls the imported function, not itself: a property's name isn't in scope inside its
        // arrow function.
        getProgress: (score) => getProgress(GameRoundConfig.fallback, score),
        prices: () => GamePropertyConfig.fallback,
        nextStyle: () => 0,
      },
      holder: { price: 0, status: () => "free", onMoveIn: () => 0 },
      reportError: (error) => {
        throw error;
      },
    },
  );
  engine.start(emptyGame);
  // The player has a generator of its own. `chooseMove` draws one number per possible placement,
  // and with a shared generator those draws would shift the dealer's sequence.
  playGame(engine, { attention, random: seededRandom(seed) });
  engine.dispose();
  return { steps: engine.step, score: engine.score, levels };
}
