import { action, observable } from "mobx";
import { renderContainer } from "../../../canvas/bar-container";
import { GameButtons } from "../../../canvas/game-button";
import { inflated, type Point } from "../../../canvas/geometry";
import { Still } from "../../../canvas/still";
import type { CanvasPart, GamePlaces } from "../furniture";
import type { Scene } from "../scene";
import { BackBtn, CoinBtn, MenuBtn } from "./bar-buttons";
import { measureBar } from "./bar-measure";
import { RoundProgressBar, type RoundUp } from "./round-progress-bar";
import { Score } from "./score-panel";
import { TaskBtn } from "./task-btn";

/** The bar at the top: the score, the round's progress, and the ways out of the game. */
export class GameBar implements CanvasPart, RoundUp {
  readonly score: Score;
  readonly places: Omit<GamePlaces, "board" | "propRow">;
  @observable private accessor celebratedRound: number | undefined;
  private readonly progress: RoundProgressBar;
  private readonly task: TaskBtn;
  private readonly buttons: GameButtons;
  /** All that doesn't move. */
  private readonly ground: Still;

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
    const still = [coin, new MenuBtn(scene, places.menu), new BackBtn(scene, this.score.backRect)];
    this.task = new TaskBtn(scene, places.task);
    this.buttons = new GameButtons(scene.stage, [this.task, ...still]);
    this.ground = new Still(inflated(barRect, 1), (canvas) => {
      renderContainer(canvas, barRect, scene.theme);
      this.score.renderGround(canvas);
      this.progress.renderGround(canvas);
      for (const button of still) button.render(canvas);
    });
  }

  /** None where another game has begun meanwhile. */
  get completedRound(): number | undefined {
    const round = this.celebratedRound;
    return round !== undefined && round < this.scene.engine.round ? round : undefined;
  }

  /** Fills the bar for a completed round, until the new one has been announced. */
  @action celebrateRound(round: number): void {
    this.celebratedRound = round;
  }

  /** Another round may have been completed meanwhile. */
  @action endCelebration(round: number): void {
    if (this.celebratedRound === round) this.celebratedRound = undefined;
  }

  /** Not while the player opens it elsewhere. */
  showRewardBox(show: boolean): void {
    this.progress.showRewardBox(show);
  }

  tap(point: Point): void {
    this.buttons.tap(point);
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.ground.render(canvas);
    this.score.renderScore(canvas);
    this.progress.renderProgress(canvas);
    this.task.render(canvas);
  }
}
