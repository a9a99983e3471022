import { renderContainer } from "../../../canvas/bar-container";
import { GameButtons } from "../../../canvas/game-button";
import type { Point } from "../../../canvas/geometry";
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
  private celebratedRound: number | undefined;
  private readonly progress: RoundProgressBar;
  private readonly buttons: GameButtons;

  constructor(private readonly scene: Scene) {
    const places = measureBar(scene.layout.barRect);
    this.score = new Score(scene, places.score, this);
    this.progress = new RoundProgressBar(scene, places.progress, this);
    const coin = new CoinBtn(scene, places.coin);
    this.places = {
      score: this.score.viewport,
      coin: coin.coinRect,
      task: places.task,
      rewardBox: this.progress.boxRect,
    };
    this.buttons = new GameButtons(scene.stage, [
      coin,
      new TaskBtn(scene, places.task),
      new MenuBtn(scene, places.menu),
      new BackBtn(scene, this.score.backRect),
    ]);
  }

  /** None where another game has begun meanwhile. */
  get completedRound(): number | undefined {
    const round = this.celebratedRound;
    return round !== undefined && round < this.scene.engine.round ? round : undefined;
  }

  /** Fills the bar for a completed round, until the new one has been announced. */
  celebrateRound(round: number): void {
    this.celebratedRound = round;
    this.scene.stage.invalidate();
  }

  /** Another round may have been completed meanwhile. */
  endCelebration(round: number): void {
    if (this.celebratedRound !== round) return;
    this.celebratedRound = undefined;
    this.scene.stage.invalidate();
  }

  tap(point: Point): void {
    this.buttons.tap(point);
  }

  render(canvas: CanvasRenderingContext2D): void {
    renderContainer(canvas, this.scene.layout.barRect, this.scene.theme);
    this.score.render(canvas);
    this.progress.render(canvas);
    this.buttons.render(canvas);
  }
}
