import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { DifficultyStore } from "../puzzle/difficulty/difficulty-store";
import type { CandidateShownChecker } from "../puzzle/rules/candidate-shown-checker";
import type { DealSettings } from "../puzzle/rules/dealer";

interface DealingServices {
  readonly remoteConfig: Pick<RemoteConfigUtils, "getString">;
  readonly difficulty: DifficultyStore;
}

interface DealtGame {
  readonly dynamicDifficulty: DealSettings["dynamicDifficulty"];
  readonly isFirstEndlessGame: boolean;
  readonly shownShapes: CandidateShownChecker | undefined;
}

/** Other changes of the remote configuration apply from the next refill on. */
export function endlessDealing({ remoteConfig, difficulty }: DealingServices, game: DealtGame): DealSettings {
  return {
    curveBy: "round",
    get curve() {
      return difficulty.candidateDifficultyScoreConfigs;
    },
    get dynamicDifficulty() {
      return game.dynamicDifficulty;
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
