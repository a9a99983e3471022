import { seededRandom } from "../../base/random";
import { allCurves } from "../../config/difficulty/all-curves";
import { endlessDefaultCurve } from "../../config/difficulty/difficult-curves";
import { DynamicDifficultyConfig } from "../../config/difficulty/dynamic-difficulty-config";
import { Dealer, type DealSettings } from "../rules/dealer";
import { playGame } from "./play-game";
import { RulesGame } from "./rules-game";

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
  const levels: string[] = [];
  const game = new RulesGame(new Dealer(settings, seededRandom(seed)), ({ level }) =>
    levels.push(level.name),
  );
  playGame(game);
  return { steps: game.step, score: game.score, levels };
}
