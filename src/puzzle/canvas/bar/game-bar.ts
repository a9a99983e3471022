import { action, observable } from "mobx";
import { renderContainer } from "../../../canvas/bar-container";
import { CachedDrawing } from "../../../canvas/cached-drawing";
import type { GameButton } from "../../../canvas/game-button";
import { inflated } from "../../../canvas/geometry";
import type { CanvasPart, GamePlaces } from "../game-parts";
import type { Scene } from "../scene";
import { BackBtn, CoinBtn, MenuBtn } from "./bar-buttons";
import { measureBar } from "./bar-measure";
import { type RoundCelebration, RoundProgressBar } from "./round-progress-bar";
import { Score } from "./score-panel";
import { TaskBtn } from "./task-btn";

/** The bar at the top: the score, the round's progress, and the buttons for coins, tasks, the menu and leaving. */
export class GameBar implements CanvasPart, RoundCelebration {
  readonly score: Score;
  readonly places: Omit<GamePlaces, "board" | "propRow">;
  readonly buttons: readonly GameButton[];
  @observable private accessor celebratedRound: number | undefined;
  private readonly progress: RoundProgressBar;
  /** Everything that doesn't move. */
  private readonly background: CachedDrawing;

  constructor(private readonly scene: Scene) {
    const { barRect } = scene.layout;
    const places = measureBar(barRect);
    this.score = new Score(scene, places.score, this);
    this.progress = new RoundProgressBar(scene, places.progress, this);
    const coin = new CoinBtn(scene, places.coin);
    this.places = {
      score: this.score.viewport,
      coin: coin.coinRect,
      task: places.task,
      rewardBox: this.progress.boxRect,
    };
    this.buttons = [
      new BackBtn(scene, this.score.backRect),
      new MenuBtn(scene, places.menu),
      coin,
      // Last, as it grows over the others while it spins.
      new TaskBtn(scene, places.task),
    ];
    this.background = new CachedDrawing(inflated(barRect, 1), (canvas) => {
      renderContainer(canvas, barRect, scene.theme);
      this.score.renderBackground(canvas);
      this.progress.renderBackground(canvas);
    });
  }

  /** `undefined` if another game has started meanwhile. */
  get completedRound(): number | undefined {
    const round = this.celebratedRound;
    return round !== undefined && round < this.scene.engine.round ? round : undefined;
  }

  /** Keeps the bar full for a completed round until the new one has been announced. */
  @action celebrateRound(round: number): void {
    this.celebratedRound = round;
  }

  /** Another round may have been completed meanwhile. */
  @action endCelebration(round: number): void {
    if (this.celebratedRound === round) this.celebratedRound = undefined;
  }

  /** Hides the chest while the player opens it elsewhere. */
  showRewardBox(show: boolean): void {
    this.progress.showRewardBox(show);
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.background.render(canvas);
    this.score.renderScore(canvas);
    this.progress.renderProgress(canvas);
    for (const button of this.buttons) button.render(canvas);
  }
}
