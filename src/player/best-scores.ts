import { action, computed, observable, observableRef } from "mobx";
import { type BestScoreType, setGameBestScoreShowedHistory } from "../storage/preference-operations";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { S } from "../texts/s";
import { emptyHistory, getBeatenBest, getShowedHistory } from "./endless-history";
import type { RankingStore } from "./ranking-store";

const ranks = ["total", "monthly", "weekly"] as const;

/** The player's best scores at the start of the game, compared with the current score. */
export class BestScores {
  /** The best score that is being celebrated right now. */
  @observable accessor showBestScoreAnim: BestScoreType | undefined;
  @observableRef private accessor history = emptyHistory;
  @observableRef private accessor announced: ReadonlySet<BestScoreType> = new Set();

  constructor(
    private readonly game: { readonly score: number },
    private readonly ranking: Pick<RankingStore, "endlessHistory">,
    private readonly preferences: SharedPreferenceHelper,
  ) {}

  /** The lowest best that the game hasn't passed yet; the same object until then, so that views rarely update. */
  @computed get next(): { title: string; score: number } | undefined {
    const { period } = this;
    if (!period) return undefined;
    const titles = {
      week: S.score_history_week,
      month: S.score_history_month,
      highest: S.game_over_best,
    };
    return { title: titles[period], score: this.history[period].score };
  }

  @computed private get period() {
    return getShowedHistory(this.history, this.game.score);
  }

  /** The highest best score that the game has passed. */
  get beaten(): BestScoreType | undefined {
    return ranks.find((best) => this.announced.has(best));
  }

  /** Starts a game, or continues one in which these bests were already celebrated. */
  @action begin(announced: ReadonlySet<BestScoreType> = new Set()): void {
    this.history = this.ranking.endlessHistory;
    this.showBestScoreAnim = undefined;
    this.announced = announced;
    this.save(announced);
  }

  /** Clears the celebrated bests for the next game. */
  end(): void {
    this.save(new Set());
  }

  /** Called whenever the score has increased. */
  @action checkIsShowBestScore(): void {
    const beaten = getBeatenBest(this.history, this.game.score);
    if (!beaten || this.announced.has(beaten)) return;
    this.showBestScoreAnim = beaten;
    this.announced = new Set([...this.announced, beaten]);
    this.save(this.announced);
  }

  @action didShow(): void {
    this.showBestScoreAnim = undefined;
  }

  private save(announced: ReadonlySet<BestScoreType>): void {
    void setGameBestScoreShowedHistory(this.preferences, announced);
  }
}
