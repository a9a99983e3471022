import { action, computed, observable, observableRef } from "mobx";
import { type BestScoreType, setGameBestScoreShowedHistory } from "../storage/preference-operations";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { S } from "../texts/s";
import { emptyHistory, getBeatenBest, getShowedHistory } from "./endless-history";
import type { RankingStore } from "./ranking-store";

const ranks = ["total", "monthly", "weekly"] as const;

/** The player's bests as they stood when the game began, and what the running score makes of them. */
export class BestScores {
  /** The best that is being celebrated at this moment. */
  @observable accessor showBestScoreAnim: BestScoreType | undefined;
  @observableRef private accessor history = emptyHistory;
  @observableRef private accessor announced: ReadonlySet<BestScoreType> = new Set();

  constructor(
    private readonly game: { readonly score: number },
    private readonly ranking: Pick<RankingStore, "endlessHistory">,
    private readonly preferences: SharedPreferenceHelper,
  ) {}

  /** The lowest best that the score hasn't passed yet. It stays the same object: whoever shows it draws seldom. */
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

  /** The highest best that the game has passed. */
  get beaten(): BestScoreType | undefined {
    return ranks.find((best) => this.announced.has(best));
  }

  /** A game begins, or is taken up: then something has been celebrated in it already. */
  @action begin(announced: ReadonlySet<BestScoreType> = new Set()): void {
    this.history = this.ranking.endlessHistory;
    this.showBestScoreAnim = undefined;
    this.announced = announced;
    this.save(announced);
  }

  /** The next game on this device celebrates anew. */
  end(): void {
    this.save(new Set());
  }

  /** Called after each gain. */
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
