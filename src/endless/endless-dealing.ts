import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { DifficultyStore } from "../puzzle/difficulty/difficulty-store";
import { DynamicDifficultyConfig } from "../puzzle/difficulty/dynamic-difficulty-config";
import type { CandidateShownChecker } from "../puzzle/rules/candidate-shown-checker";
import type { DealSettings } from "../puzzle/rules/dealer";

interface DealingServices {
  readonly remoteConfig: Pick<RemoteConfigUtils, "read" | "getString">;
  readonly difficulty: DifficultyStore;
}

interface DealtGame {
  readonly isFirstEndlessGame: boolean;
  readonly shownShapes: CandidateShownChecker | undefined;
}

/** What remote configuration changes holds from the next refill on: everything is read when needed. */
export function endlessDealing({ remoteConfig, difficulty }: DealingServices, game: DealtGame): DealSettings {
  return {
    curveBy: "round",
    get curve() {
      return difficulty.candidateDifficultyScoreConfigs;
    },
    get dynamicDifficulty() {
      return remoteConfig.read(DynamicDifficultyConfig);
    },
    get maxBigCandidate() {
      return difficulty.maxBigCandidate;
    },
    get randomFillLimit() {
      const limit = Number.parseInt(remoteConfig.getString("game_random_fill_limit"), 10);
      return Number.isNaN(limit) ? undefined : limit;
    },
    get isFirstEndlessGame() {
      return game.isFirstEndlessGame;
    },
    get shownChecker() {
      return game.shownShapes;
    },
  };
}
