import { CustomTextConfig } from "../../../canvas/custom-text-config";
import type { GameObj } from "../../../canvas/game-obj";
import { type Point, type Rect, rectAround } from "../../../canvas/geometry";
import { fillRounded, outlineRounded } from "../../../canvas/rounded";
import { S } from "../../../texts/s";
import type { Scene } from "../scene";
import type { RoundUp } from "./round-progress-bar";

const rowGap = 4;
const margin = 4;

/** The running score, and beside it the best to beat. */
export class Score implements GameObj {
  /** The place for the back button. */
  readonly backRect: Rect;
  /** How the multiplier is written. */
  readonly mark: CustomTextConfig;
  private readonly record: Point;
  private readonly score: Point;
  private readonly titleY: number;
  private readonly recordTitle: CustomTextConfig;
  private readonly recordValue: CustomTextConfig;
  private readonly scoreTitle: CustomTextConfig;
  private readonly scoreValue: CustomTextConfig;

  constructor(
    private readonly scene: Pick<Scene, "engine" | "screen" | "theme">,
    readonly viewport: Rect,
    private readonly roundUp: RoundUp,
  ) {
    const { left, top, width, height } = viewport;
    const back = 0.56 * height;
    this.backRect = rectAround({ x: left + 0.8 * back, y: top + height / 2 }, back);

    const titleSize = 0.226 * height;
    const valueSize = 2 * titleSize;
    this.titleY = top + (height - valueSize - rowGap) / 2;
    const y = this.titleY + titleSize / 2 + rowGap + valueSize / 2;
    const third = (width - back) / 3;
    const apart = 0.12 * height;
    this.record = { x: left + 1.3 * back + third - apart, y };
    this.score = { x: left + 1.3 * back + 2 * third + apart, y };

    const { gameBarRecordColor, gameBarScoreColor, gameBarScoreMarkTextColor } = scene.theme;
    const maxWidth = third + 2 * apart - 2 * margin;
    this.recordTitle = new CustomTextConfig({ colour: gameBarRecordColor, fontSize: titleSize, maxWidth });
    this.recordValue = this.recordTitle.with({ fontSize: valueSize });
    this.scoreTitle = this.recordTitle.with({ colour: gameBarScoreColor, maxWidth: 0.85 * maxWidth });
    this.scoreValue = this.recordValue.with({ colour: gameBarScoreColor });
    this.mark = new CustomTextConfig({ colour: gameBarScoreMarkTextColor, fontSize: 1.3 * titleSize });
  }

  render(canvas: CanvasRenderingContext2D): void {
    const { engine, screen, theme } = this.scene;
    fillRounded(canvas, this.viewport, 5, theme.gameBarScoreBgColor);
    outlineRounded(canvas, this.viewport, 5, theme.gameBarScoreBorderColor, 0.5);

    const { score } = engine;
    // Beyond every best, the score itself is the one to beat.
    const best = screen.bestToBeat ?? (score > 0 ? { title: S.game_over_best, score } : undefined);
    this.recordTitle.render(canvas, best?.title ?? "--", { x: this.record.x, y: this.titleY });
    this.recordValue.render(canvas, `${best?.score ?? "--"}`, this.record);
    this.scoreValue.render(canvas, `${score}`, this.score);
    this.scoreTitle.render(canvas, S.score, { x: this.titleEnd(canvas), y: this.titleY }, { x: 1, y: 0.5 });
    // A new one is on its way here from the banner.
    if (this.roundUp.completedRound === undefined)
      this.mark.render(canvas, this.multiplier, this.markCentre(canvas));
  }

  /** Where the multiplier stands. */
  markCentre(canvas: CanvasRenderingContext2D): Point {
    const { width } = this.mark.measure(canvas, this.multiplier);
    return { x: this.titleEnd(canvas) + this.markGap + width / 2, y: this.titleY };
  }

  private get markGap(): number {
    return this.mark.look.fontSize / 4;
  }

  private get multiplier(): string {
    const { scoreMultiple } = this.scene.engine;
    return scoreMultiple > 1 ? `x${scoreMultiple}` : "";
  }

  /** The title stands over the score, and moves aside where the multiplier behind it needs the room. */
  private titleEnd(canvas: CanvasRenderingContext2D): number {
    const { left, width } = this.viewport;
    const markRoom = this.markGap + this.mark.measure(canvas, this.multiplier).width + margin;
    const title = this.scoreTitle.measure(canvas, S.score);
    return Math.min(this.score.x + title.width / 2, left + width - markRoom);
  }
}
