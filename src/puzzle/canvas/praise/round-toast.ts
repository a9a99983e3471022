import { ease, easeOut, elasticOut } from "../../../base/easing";
import { clamp, lerp } from "../../../base/numbers";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import { CustomTextConfig } from "../../../canvas/custom-text-config";
import type { GameToast } from "../../../canvas/game-toast";
import { centreOf, type Point, rectAround } from "../../../canvas/geometry";
import { renderSoftLight } from "../../../canvas/soft-light";
import { inCapitals } from "../../../texts/in-capitals";
import { S } from "../../../texts/s";
import type { Score } from "../bar/score-panel";
import type { Scene } from "../scene";

// In seconds.
const bannerEnd = 1.6;
const fading = 0.25;
/** When the multiplier leaves the banner, shortly before the banner disappears. */
export const flightStart = 1.2;
const flightEnd = 2.2;

/** The banner's height, and the vertical offsets of its texts from its middle. */
const band = { height: 188, title: -63, score: 2, hint: 63 };
const spring = elasticOut(0.5);

/** The banner of a new round, from which the new multiplier flies to the score panel. */
export class RoundToast implements GameToast {
  readonly seconds = flightEnd;
  private readonly middle: Point;
  private readonly round: number;
  private readonly multiple: string;
  private readonly goal: CanvoSprite;
  private readonly title: CustomTextConfig;
  private readonly score: CustomTextConfig;
  private readonly hint: CustomTextConfig;

  constructor(
    private readonly scene: Scene,
    private readonly panel: Pick<Score, "mark" | "markCentre">,
  ) {
    const { engine, layout, stage } = scene;
    this.middle = centreOf(layout.boardRect);
    this.round = engine.round;
    this.multiple = `x${engine.scoreMultiple}`;
    this.goal = new CanvoSprite(stage, "assets/images/game/goal.png");
    const maxWidth = layout.boardRect.width - 40;
    this.title = new CustomTextConfig({ colour: 0xffedc2f8, fontSize: 16, maxWidth });
    this.score = this.title.with({ colour: 0xfff9ee00, fontSize: 32 });
    this.hint = this.title.with({ colour: 0xffb58ad9 });
  }

  render(canvas: CanvasRenderingContext2D, progress: number): void {
    const { isOver, round } = this.scene.engine;
    // The drop that completed the round may have ended the game, and another one may have started.
    if (isOver || round < this.round) return;
    const now = progress * this.seconds;
    if (now < bannerEnd) {
      canvas.save();
      canvas.globalAlpha *= Math.min(
        lerp(0.2, 1, (now / fading) ** 3),
        easeOut((bannerEnd - now) / fading),
        1,
      );
      this.renderBand(canvas, ease(now / bannerEnd));
      this.renderTexts(canvas);
      this.renderScore(canvas, now);
      canvas.restore();
    }
    if (now >= flightStart) this.renderFlight(canvas, (now - flightStart) / (flightEnd - flightStart));
  }

  private renderBand(canvas: CanvasRenderingContext2D, progress: number): void {
    const { x, y } = this.middle;
    const { height } = band;
    const width = 2 * x;
    canvas.fillStyle = "#5811a0";
    canvas.fillRect(0, y - height / 2, width, height);
    renderSoftLight(canvas, rectAround(this.middle, width - 80, height), 0xff270f3d, 0.8);
    renderEdge(canvas, width, y - height / 2, progress);
    renderEdge(canvas, width, y + height / 2, 1 - progress);
  }

  private renderTexts(canvas: CanvasRenderingContext2D): void {
    const { x, y } = this.middle;
    const title = inCapitals(S.game_round_level(this.round));
    const left = x - this.title.measure(title).width / 2;
    this.goal.render(canvas, rectAround({ x: left - 12.5, y: y + band.title }, 15));
    this.title.render(canvas, title, { x, y: y + band.title });
    this.hint.render(canvas, S.game_round_toast_hint, { x, y: y + band.hint });
  }

  private renderScore(canvas: CanvasRenderingContext2D, now: number): void {
    const size = spring(now / 0.8);
    const gap = this.gapBeforeMultiple();
    canvas.translate(this.middle.x, this.middle.y + band.score);
    canvas.scale(size, size);
    this.score.render(canvas, S.score, { x: gap - 2, y: 0 }, { x: 1, y: 0.5 });
    if (now < flightStart) this.score.render(canvas, this.multiple, { x: gap + 2, y: 0 }, { x: 0, y: 0.5 });
  }

  /** The multiplier lands where the panel will show it, and beats once. */
  private renderFlight(canvas: CanvasRenderingContext2D, progress: number): void {
    const { mark } = this.panel;
    const start = {
      x: this.middle.x + this.gapBeforeMultiple() + 2 + this.score.measure(this.multiple).width / 2,
      y: this.middle.y + band.score,
    };
    const end = this.panel.markCentre();
    const way = ease(progress / 0.49);
    const shrinking = lerp(this.score.look.fontSize / mark.look.fontSize, 1, clamp(progress / 0.7, 0, 1));
    const beat = 0.2 * Math.sin(Math.PI * clamp((progress - 0.7) / 0.3, 0, 1));
    canvas.save();
    canvas.translate(lerp(start.x, end.x, way), lerp(start.y, end.y, way));
    canvas.scale(shrinking + beat, shrinking + beat);
    mark.render(canvas, this.multiple, { x: 0, y: 0 });
    canvas.restore();
  }

  /** Score and multiplier are centred together. Returns the offset of the gap between them from the middle. */
  private gapBeforeMultiple(): number {
    const { width } = this.score.measure(S.score);
    return (width - this.score.measure(this.multiple).width) / 2;
  }
}

/** A glow along the edge of the banner, and a light that runs through it. */
function renderEdge(canvas: CanvasRenderingContext2D, width: number, y: number, progress: number): void {
  const glow = canvas.createLinearGradient(0, y - 25, 0, y + 25);
  glow.addColorStop(0, "#b943ff00");
  glow.addColorStop(0.5, "#b943ff66");
  glow.addColorStop(1, "#b943ff00");
  canvas.fillStyle = glow;
  canvas.fillRect(0, y - 25, width, 50);

  const length = width - 40;
  const left = 20 + lerp(-0.8, 0.8, progress) * length;
  const light = canvas.createLinearGradient(left, 0, left + length, 0);
  light.addColorStop(0, "#fff0");
  light.addColorStop(0.5, "#fff");
  light.addColorStop(1, "#fff0");
  canvas.fillStyle = light;
  canvas.fillRect(left, y - 1, length, 2);
}
