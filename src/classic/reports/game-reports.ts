import type { EventParameters } from "../../device/cloud/cloud-services";
import { finishedGames } from "../../storage/preference-keys";
import { gameLevel, gameOverCountTotal } from "../../storage/preference-operations";
import type { PlayServices } from "../game-services";

export type ReportServices = Pick<PlayServices, "preferences" | "analytics" | "themes" | "coins">;

export interface ReportedGame {
  readonly engine: {
    readonly score: number;
    readonly step: number;
    readonly round: number;
    readonly rotatePropertyUsedCount: number;
    readonly shortOfRotate: boolean;
  };
  readonly playTime: { readonly total: number };
}

/** Logs how the games of a classic mode begin, and how the player leaves them. */
export abstract class GameReports<Game extends ReportedGame, Services extends ReportServices> {
  protected abstract readonly category: "endless" | "daily";

  constructor(
    protected readonly game: Game,
    protected readonly services: Services,
  ) {}

  async didBegin(replay = false): Promise<void> {
    const { analytics, themes, coins, preferences } = this.services;
    this.log("game_new", { theme: themes.currentThemeName, coin: coins.balance });
    analytics.logLevelStart(this.category, await gameLevel(preferences, this.category), { replay });
  }

  /** The player leaves an unfinished game. */
  async didLeave(result: "home" | "exit"): Promise<void> {
    const { analytics, preferences } = this.services;
    const end = { ...this.state(), result, success: false };
    analytics.logLevelEnd(this.category, await gameLevel(preferences, this.category), end);
  }

  /** The player abandons an unfinished game and starts a new one. */
  async didReplay(): Promise<void> {
    const end = { ...this.state(), result: "replay", success: true };
    this.services.analytics.logLevelEnd(this.category, await this.countGame(), end);
    await this.didBegin(true);
  }

  protected get score(): number {
    return this.game.engine.score;
  }

  /** To be read before any `await`: another game may replace this one. */
  protected state() {
    const { engine, playTime } = this.game;
    return {
      duration: playTime.total,
      step: engine.step,
      score: this.score,
      parameters: {
        // In modes without points, the engine stays in round 0.
        round: Math.max(1, engine.round),
        rotate_used: engine.rotatePropertyUsedCount,
        short_of_rotate: String(engine.shortOfRotate),
      },
    };
  }

  protected log(event: string, parameters: EventParameters): void {
    this.services.analytics.logEventEx(event, { itemCategory: this.category, parameters });
  }

  /** Counts a game that has ended, and returns its number. */
  protected async countGame(): Promise<number> {
    const { preferences, analytics } = this.services;
    const number = await preferences.update(finishedGames[this.category], (count) => count + 1);
    if (this.category === "endless") analytics.setBLevel(number);
    analytics.setBPlay(await gameOverCountTotal(preferences));
    return number;
  }
}
