import { CustomTextConfig } from "../../../canvas/custom-text-config";
import { Digits } from "../../../canvas/digits";
import { type Point, type Rect, rectAround } from "../../../canvas/geometry";
import { fillRounded, outlineRounded } from "../../../canvas/rounded";
import { S } from "../../../texts/s";
import type { Scene } from "../scene";
import { CountingScore } from "./counting-score";
import type { RoundCelebration } from "./round-progress-bar";

const margin = 6;
const scoreMargin = 4;

/** The current score, with the best to beat in smaller digits next to it. */
export class Score {
  /** The place for the back button. */
  readonly backRect: Rect;
  /** The text style of the multiplier. */
  readonly mark: CustomTextConfig;
  /** Where the texts start, next to the back button. */
  private readonly start: number;
  private readonly titleY: number;
  private readonly valueY: number;
  private readonly recordTitle: CustomTextConfig;
  private readonly scoreTitle: CustomTextConfig;
  private readonly counting: CountingScore;
  private readonly value: Digits;
  private readonly record: Digits;
  /** The best as last shown. */
  private toBeat = 0;

  constructor(
    private readonly scene: Pick<Scene, "engine" | "screen" | "stage" | "theme">,
    readonly viewport: Rect,
    private readonly celebration: RoundCelebration,
  ) {
    const { left, top, width, height } = viewport;
    const back = 0.56 * height;
    this.backRect = rectAround({ x: left + 0.8 * back, y: top + height / 2 }, back);
    this.start = left + 1.4 * back;
    this.titleY = top + 0.22 * height;
    this.valueY = top + 0.63 * height;

    const { gameBarRecordColor, gameBarScoreColor, gameBarScoreMarkTextColor } = scene.theme;
    const room = left + width - this.start;
    const fontSize = 0.2 * height;
    this.recordTitle = new CustomTextConfig({ colour: gameBarRecordColor, fontSize });
    this.scoreTitle = this.recordTitle.with({ colour: gameBarScoreColor, maxWidth: 0.36 * room });
    this.mark = new CustomTextConfig({ colour: gameBarScoreMarkTextColor, fontSize: 0.25 * height });
    this.counting = new CountingScore(scene.stage, scene.engine.score);
    this.value = new Digits(this.scoreTitle.with({ fontSize: 0.6 * height, maxWidth: 0.54 * room }));
    this.record = new Digits(this.recordTitle.with({ fontSize: 0.34 * height, maxWidth: 0.36 * room }));
  }

  /** Everything except the numbers. */
  renderBackground(canvas: CanvasRenderingContext2D): void {
    const { theme } = this.scene;
    const { best } = this;
    const titleEnd = this.titleEnd();
    fillRounded(canvas, this.viewport, 5, theme.gameBarScoreBgColor);
    outlineRounded(canvas, this.viewport, 5, theme.gameBarScoreBorderColor, 0.5);
    if (best) {
      const x = this.columnAt(0.22);
      // A long title may use all the space up to the score's title.
      const maxWidth = titleEnd - this.scoreTitle.measure(S.score).width - 2 * margin - this.start;
      const title = this.recordTitle.with({ maxWidth });
      const { width } = title.measure(best.title);
      title.render(canvas, best.title, { x: Math.max(x, this.start + width / 2), y: this.titleY });
    }
    this.scoreTitle.render(canvas, S.score, { x: titleEnd, y: this.titleY }, { x: 1, y: 0.5 });
    // The new multiplier is still flying here from the banner.
    if (this.celebration.completedRound === undefined)
      this.mark.render(canvas, this.multiplier, this.markCentre());
  }

  renderScore(canvas: CanvasRenderingContext2D): void {
    const { best, valueY: y } = this;
    const score = this.counting.follow(this.scene.engine.score);
    if (best) {
      // Once the score has passed the best, both count up together.
      this.toBeat = best.score ?? Math.max(this.toBeat, score);
      this.record.render(canvas, this.toBeat, { x: this.columnAt(0.22), y });
    }
    const largest = Math.max(1, this.roomForScore() / this.value.widthOf(score));
    this.value.render(canvas, score, { x: this.scoreX, y }, Math.min(1 + this.counting.beat, largest));
  }

  /** Where the multiplier is shown. */
  markCentre(): Point {
    const { width } = this.mark.measure(this.multiplier);
    return { x: this.titleEnd() + this.markGap + width / 2, y: this.titleY };
  }

  /** Once every best is beaten, the score itself is the best. A first game has none. */
  private get best(): { readonly title: string; readonly score?: number } | undefined {
    const { bestToBeat, beatenBest } = this.scene.screen;
    return bestToBeat ?? (beatenBest && { title: S.game_over_best });
  }

  /** The width for the score around its middle, between the best (or the back button) and the panel's edge. */
  private roomForScore(): number {
    const left = this.best ? this.columnAt(0.22) + this.record.widthOf(this.toBeat) / 2 : this.start;
    const right = this.viewport.left + this.viewport.width;
    return 2 * (Math.min(this.scoreX - left, right - this.scoreX) - scoreMargin);
  }

  private get scoreX(): number {
    return this.columnAt(this.best ? 0.69 : 0.45);
  }

  private columnAt(share: number): number {
    const { left, width } = this.viewport;
    return this.start + share * (left + width - this.start);
  }

  private get markGap(): number {
    return this.mark.look.fontSize / 4;
  }

  private get multiplier(): string {
    const { scoreMultiple } = this.scene.engine;
    return scoreMultiple > 1 ? `x${scoreMultiple}` : "";
  }

  /** The title is above the score, and moves aside if the multiplier after it needs the space. */
  private titleEnd(): number {
    const { left, width } = this.viewport;
    const markRoom = this.markGap + this.mark.measure(this.multiplier).width + margin;
    const title = this.scoreTitle.measure(S.score);
    return Math.min(this.scoreX + title.width / 2, left + width - markRoom);
  }
}
