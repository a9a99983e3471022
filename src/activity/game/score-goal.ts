/*
 * Draws the goal of a score level on the canvas: an icon with the score to reach, and a bar that
 * fills towards it. The constructor works out both rectangles once from the area it is given.
 * After that, render draws the icon with its number, while renderProgress reads the game's score
 * at each call and draws the bar, the circle at its end and the score inside it.
 */
import { CanvoSprite } from "../../canvas/canvo-sprite";
import { centreOf, type Rect, rectAround } from "../../canvas/geometry";
import { fillRounded, fillShiny } from "../../canvas/rounded";
import type { Stage } from "../../canvas/stage";
import { CountingScore } from "../../puzzle/canvas/bar/counting-score";
import type { ActivityGame } from "./activity-game";
import type { LevelGoal } from "./level-goal";
import { levelText } from "./level-text";

export const scoreTarget = "assets/images/activity/score_target.webp";

const track = 0xff52348d;
const fillColours = [
  [0.05, "#c3f3f5"],
  [0.11, "#50c5f6"],
  [0.46, "#4fadf5"],
  [0.5, "#39a1f5"],
  [0.93, "#2874bb"],
  [1, "#3ba9f5"],
] as const;

/** A progress bar for the score, up to the one that wins. */
export class ScoreGoal implements LevelGoal {
  /** Where the score to reach is written. */
  readonly rect: Rect;
  private readonly track: Rect;
  private readonly icon: CanvoSprite;
  private readonly counting: CountingScore;
  private readonly goalText = levelText(17, 40);
  private readonly scoreText = levelText(14, 28);

  constructor(
    stage: Stage,
    { left, top, width, height }: Rect,
    private readonly game: ActivityGame,
  ) {
    const side = Math.min(50, 0.9 * height);
    this.rect = rectAround({ x: left + width - side / 2 - 2, y: top + height / 2 }, side);
    // The 18 units at either end make room for the circle, whose radius is 15 before it beats.
    // With a width of 300 and a height of 60, the side is 50, so the bar runs from 18 to 232.
    this.track = { left: left + 18, top: top + height / 2 - 8, width: width - side - 36, height: 16 };
    this.icon = new CanvoSprite(stage, scoreTarget);
    this.counting = new CountingScore(stage, game.engine.score);
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.icon.render(canvas, this.rect);
    const { x, y } = centreOf(this.rect);
    this.goalText.render(canvas, `${this.goal}`, { x, y: y + 1 });
  }

  /** Writes the score at the end of the filled part. */
  renderProgress(canvas: CanvasRenderingContext2D): void {
    const { left, top, width, height } = this.track;
    // The cap keeps the bar inside its track and also limits the number shown: with a goal of 200,
    // a score of 250 appears as 200 on a full bar.
    const score = Math.min(this.counting.follow(this.game.engine.score), this.goal);
    const filled = width * (score / this.goal);
    fillRounded(canvas, this.track, height / 2, track);
    fillShiny(canvas, { left, top, width: filled, height }, fillColours);

    const end = { x: left + filled, y: top + height / 2 };
    canvas.beginPath();
    canvas.arc(end.x, end.y, 15 * (1 + this.counting.beat), 0, 2 * Math.PI);
    canvas.fillStyle = "#299aff";
    canvas.fill();
    canvas.strokeStyle = "#9be2ff";
    canvas.lineWidth = 2;
    canvas.stroke();
    this.scoreText.render(canvas, `${score}`, end);
  }

  private get goal(): number {
    // A level's score is optional. Falling back to 1 keeps the division in renderProgress from
    // having no divisor.
    return this.game.level.score ?? 1;
  }
}
