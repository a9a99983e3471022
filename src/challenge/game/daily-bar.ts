/*
 * Draws the top bar of the daily challenge: the day's picture with its count, a progress bar and
 * the buttons. The constructor derives the places from the measured bar and prepares cached
 * drawings for the parts that change seldom or not at all. On each render the count and the
 * progress both come from the item counter and not straight from the game, so the picture, the
 * number and the bar keep to the same state.
 */
import { renderContainer } from "../../canvas/bar-container";
import { CachedDrawing } from "../../canvas/cached-drawing";
import { CanvoSprite } from "../../canvas/canvo-sprite";
import { CustomTextConfig } from "../../canvas/custom-text-config";
import type { GameButton } from "../../canvas/game-button";
import { centreOf, inflated, type Rect, rectAround } from "../../canvas/geometry";
import { fillRounded, outlineRounded } from "../../canvas/rounded";
import { BackBtn, CoinBtn, MenuBtn } from "../../puzzle/canvas/bar/bar-buttons";
import { measureBar } from "../../puzzle/canvas/bar/bar-measure";
import { ProgressFill } from "../../puzzle/canvas/bar/progress-fill";
import { TaskBtn } from "../../puzzle/canvas/bar/task-btn";
import type { CanvasPart, GamePlaces } from "../../puzzle/canvas/game-parts";
import { ItemCounter } from "../../puzzle/canvas/praise/item-counter";
import type { Scene } from "../../puzzle/canvas/scene";
import { monthItem } from "../rules/challenge-pictures";
import { type ChallengeGameStore, target } from "./challenge-game-store";

/** The bar of the daily challenge: how many of the day's items the player has collected. */
export class DailyBar implements CanvasPart {
  readonly places: Omit<GamePlaces, "board" | "propRow">;
  readonly items: ItemCounter;
  readonly buttons: readonly GameButton[];
  private readonly picture: CanvoSprite;
  private readonly text: CustomTextConfig;
  private readonly count: CachedDrawing;
  private readonly progress: ProgressFill;
  /** Everything that doesn't change. */
  private readonly background: CachedDrawing;

  constructor(scene: Scene, game: ChallengeGameStore) {
    const { stage, theme, layout } = scene;
    const { coin, task, menu, score, progress } = measureBar(layout.barRect);
    const middle = centreOf(score);
    // The item's square is centred half the score box's height to the left of the middle. For a
    // box 50 high around x = 200, its centre is at 175 and its side is 31.
    const item = rectAround({ x: middle.x - 0.5 * score.height, y: middle.y }, 0.62 * score.height);
    // The counter works with the items still missing, not with those collected, so landed has to
    // turn its value round again.
    this.items = new ItemCounter(stage, item, () => target - game.collected);
    this.picture = new CanvoSprite(stage, monthItem(game.day));
    this.text = new CustomTextConfig({ colour: theme.gameBarScoreColor, fontSize: 0.42 * score.height });
    // Begins 8 to the right of the picture. In the example above the picture ends at 190.5, so the
    // text starts at 198.5.
    const counter = { ...score, left: item.left + item.width + 8, width: score.width / 2 };
    this.count = new CachedDrawing(counter, (canvas) => this.writeCount(canvas, counter));
    // Leaves 4 free at both ends: a track 100 wide gets a bar of 92, at half the track's height.
    const track = { ...progress, left: progress.left + 4, width: progress.width - 8 };
    this.progress = new ProgressFill(scene, rectAround(centreOf(track), track.width, 0.5 * track.height), 10);
    const purse = new CoinBtn(scene, coin);
    // For a box 50 high the back button is 28 wide with its centre 22.4 from the box's left edge,
    // which leaves 8.4 free beside it.
    const back = 0.56 * score.height;
    this.places = { coin: purse.coinRect, task, score };
    const backRect = rectAround({ x: score.left + 0.8 * back, y: middle.y }, back);
    this.buttons = [
      new BackBtn(scene, backRect),
      new MenuBtn(scene, menu),
      purse,
      // Last, because its animation goes over the others.
      new TaskBtn(scene, task),
    ];
    // The empty progress track is drawn in here too, as it doesn't change. Only its fill is drawn
    // anew in render.
    this.background = new CachedDrawing(inflated(layout.barRect, 1), (canvas) => {
      renderContainer(canvas, layout.barRect, theme);
      fillRounded(canvas, score, 5, theme.gameBarScoreBgColor);
      outlineRounded(canvas, score, 5, theme.gameBarScoreBorderColor, 0.5);
      this.progress.renderBackground(canvas);
    });
  }

  render(canvas: CanvasRenderingContext2D): void {
    const { place, beat } = this.items;
    this.background.render(canvas);
    // The picture grows around its own centre: a beat of 1 draws it at 1.25 times its width, a
    // beat of 0 at its plain size.
    this.picture.render(canvas, rectAround(centreOf(place), (1 + 0.25 * beat) * place.width));
    // The number is passed along because it is the one thing in this drawing that changes.
    this.count.render(canvas, `${this.landed}`);
    this.progress.render(canvas, this.landed / target);
    for (const button of this.buttons) button.render(canvas);
  }

  /**
   * Turns the missing items back into collected ones: 15 missing give 5, shown as 5/20 and a
   * quarter of the bar. The Math.max keeps a value below 0 from showing more than 20.
   */
  private get landed(): number {
    return target - Math.max(0, this.items.follow());
  }

  private writeCount(canvas: CanvasRenderingContext2D, place: Rect): void {
    const text = `${this.landed}/${target}`;
    this.text.render(canvas, text, { x: place.left, y: centreOf(place).y }, { x: 0, y: 0.5 });
  }
}
