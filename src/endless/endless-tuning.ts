import { action, observableRef } from "mobx";
import { type InferOutput, object } from "valibot";
import type { Random } from "../base/random";
import { GamePropertyConfig } from "../config/records/game-property-config";
import { GameRoundConfig, getProgress } from "../config/records/game-round-config";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { GameTuning } from "../puzzle/engine/game-tuning";
import { styleCounter } from "../skins/style-counter";
import type { ThemeStore } from "../skins/theme-store";
import { storedKey } from "../storage/stored-key";

const gameTerms = object({ rounds: GameRoundConfig.schema, prices: GamePropertyConfig.schema });

/** The rounds and prices with which a game started. They are stored next to it. */
export type GameTerms = InferOutput<typeof gameTerms>;

export const currentGameTerms = storedKey("current_game_terms", gameTerms);

interface TuningServices {
  readonly remoteConfig: Pick<RemoteConfigUtils, "read">;
  readonly themes: Pick<ThemeStore, "gameTheme">;
  readonly random: Random;
}

/** Changes of the remote configuration during a game apply from the next one on. */
export class EndlessTuning implements GameTuning {
  readonly nextStyle: () => number;
  @observableRef private accessor terms: GameTerms;

  constructor(private readonly services: TuningServices) {
    this.nextStyle = styleCounter(() => services.themes.gameTheme, services.random);
    this.terms = this.todaysTerms();
  }

  get rounds(): GameRoundConfig {
    return this.terms.rounds;
  }

  /** Starts a new game with the current terms, or continues one with its own. */
  @action begin(terms = this.todaysTerms()): GameTerms {
    this.terms = terms;
    return terms;
  }

  getProgress(score: number): number {
    return getProgress(this.terms.rounds, score);
  }

  prices(): GamePropertyConfig {
    return this.terms.prices;
  }

  private todaysTerms(): GameTerms {
    const { remoteConfig } = this.services;
    return { rounds: remoteConfig.read(GameRoundConfig), prices: remoteConfig.read(GamePropertyConfig) };
  }
}
