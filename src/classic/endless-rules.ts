import type { Random } from "../base/random";
import { DynamicDifficultyConfig } from "../config/difficulty/dynamic-difficulty-config";
import {
  GamePropertyConfig,
  getRefreshPropertyPrice,
  getRotatePropertyPrice,
} from "../config/records/game-property-config";
import { GameRoundConfig, getProgress } from "../config/records/game-round-config";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { SettingStore } from "../config/setting-store";
import type { EngineTuning } from "../puzzle/engine/game-engine";
import type { CandidateShownChecker } from "../puzzle/rules/candidate-shown-checker";
import type { DealSettings } from "../puzzle/rules/dealer";
import { styleCounter } from "../skins/style-counter";
import type { ThemeStore } from "../skins/theme-store";

interface Tuning {
  readonly remoteConfig: RemoteConfigUtils;
  readonly settings: SettingStore;
  readonly themes: ThemeStore;
  readonly random: Random;
}

interface DealtGame {
  readonly isFirstEndlessGame: boolean;
  readonly shownShapes: CandidateShownChecker | undefined;
}

// What remote configuration changes holds from the next refill, price or round on: everything is read when needed.

export function endlessDealing({ remoteConfig, settings }: Tuning, game: DealtGame): DealSettings {
  return {
    get curve() {
      return settings.candidateDifficultyScoreConfigs;
    },
    get dynamicDifficulty() {
      return remoteConfig.read(DynamicDifficultyConfig);
    },
    get maxBigCandidate() {
      return settings.maxBigCandidate;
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

export function endlessTuning({ remoteConfig, themes, random }: Tuning): EngineTuning {
  return {
    getProgress: (score) => getProgress(remoteConfig.read(GameRoundConfig), score),
    getRotatePropertyPrice: (used) => getRotatePropertyPrice(remoteConfig.read(GamePropertyConfig), used),
    getRefreshPropertyPrice: (used) => getRefreshPropertyPrice(remoteConfig.read(GamePropertyConfig), used),
    nextStyle: styleCounter(() => themes.gameTheme, random),
  };
}
