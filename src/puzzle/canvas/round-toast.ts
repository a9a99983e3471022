/*
 * Announces a round: a band over the dimmed canvas shows title, score and hint, and then the
 * multiple flies from it to the score panel. `render` turns the progress from 0 to 1 into seconds
 * and passes them to the banner, the flight or, between 1.2 and 1.6 seconds, both. Both ask the
 * same layout for positions on each frame, so the number leaves from where the banner showed it.
 * Round and multiple are read from the engine once, at construction, so later changes there don't
 * alter a running toast.
 */
import { argbToCss } from "../../base/colour";
import { ease, easeOut } from "../../base/easing";
import { clamp, lerp } from "../../base/numbers";
import { CanvoSprite } from "../../canvas/canvo-sprite";
import { CustomTextConfig } from "../../canvas/custom-text-config";
import { centreOf, type Point, rectAround } from "../../canvas/geometry";
import { language } from "../../texts/language";
import { S } from "../../texts/s";
import type { GameToast } from "./game-toast";
import type { Scene } from "./scene";
import { renderSoftLight } from "./soft-light";

/**
 * Outlasts `flightStart` by 0.4 seconds, so the banner is still visible, and fades, while the
 * multiple is already on its way.
 */
const bannerSeconds = 1.6;
/** When the multiple leaves the banner. */
const flightStart = 1.2;
const flightSeconds = 1;

const bandColour = 0xff5811a0;
const shadeColour = 0xff270f3d;
const edgeColour = 0xffb943ff;

/** The place in the score panel that shows the multiple. */
export interface MultipleMark {
  readonly mark: CustomTextConfig;
  markCentre(canvas: CanvasRenderingContext2D): Point;
}

/** The banner of a new round. From it the new multiple flies to the score panel. */
export class RoundToast implements GameToast {
  readonly seconds = flightStart + flightSeconds;
  private readonly round: number;
  private readonly multiple: string;
  private readonly goal: CanvoSprite;
  private readonly title: CustomTextConfig;
  private readonly score: CustomTextConfig;
  private readonly hint: CustomTextConfig;

  constructor(
    private readonly scene: Scene,
    private readonly panel: MultipleMark,
  ) {
    const { engine, layout, stage } = scene;
    this.round = engine.round;
    this.multiple = `x${engine.scoreMultiple}`;
    this.goal = new CanvoSprite(stage, "assets/images/game/goal.png");
    const maxWidth = layout.boardRect.width - 40;
    // The other two texts derive from this one. The hint changes only the colour, which is why
    // `layOut` can reuse the title's height for it.
    this.title = new CustomTextConfig({ colour: 0xffedc2f8, fontSize: 16, maxWidth });
    this.score = this.title.with({ colour: 0xfff9ee00, fontSize: 32 });
    this.hint = this.title.with({ colour: 0xffb58ad9 });
  }

  render(canvas: CanvasRenderingContext2D, progress: number): void {
    const now = progress * this.seconds;
    if (now < bannerSeconds) this.renderBanner(canvas, now);
    if (now > flightStart) this.renderFlight(canvas, (now - flightStart) / flightSeconds);
  }

  private renderBanner(canvas: CanvasRenderingContext2D, now: number): void {
    const { middle, top, height, titleY, rowY, hintY, scoreX, multipleX } = this.layOut(canvas);
    const width = 2 * middle.x;
    const progress = ease(now / bannerSeconds);
    const left = bannerSeconds - now;
    canvas.save();
    // Fades in during the first quarter of a second and out during the last. The cube makes the
    // start slow: after 0.125 seconds the opacity is 0.2 + 0.8 × 0.125 = 0.3. Multiplying keeps an
    // opacity that the caller has set.
    canvas.globalAlpha *= Math.min(lerp(0.2, 1, (now / 0.25) ** 3), easeOut(left / 0.25), 1);

    canvas.fillStyle = argbToCss(0, 0.7);
    canvas.fillRect(0, 0, width, canvas.canvas.clientHeight);
    canvas.fillStyle = argbToCss(bandColour);
    canvas.fillRect(0, top, width, height);
    renderSoftLight(canvas, rectAround(middle, width - 80, height), shadeColour, 0.8);
    const title = S.game_round_level(this.round).toLocaleUpperCase(language.tag);
    const titleWidth = this.title.measure(canvas, title).width;
    // The title alone is centred. The icon, 15 pixels wide, ends 5 pixels before it.
    this.goal.render(canvas, rectAround({ x: middle.x - titleWidth / 2 - 12.5, y: titleY }, 15));
    this.title.render(canvas, title, { x: middle.x, y: titleY });
    this.score.render(canvas, S.score, { x: scoreX, y: rowY });
    if (now < flightStart) this.score.render(canvas, this.multiple, { x: multipleX, y: rowY });
    this.hint.render(canvas, S.game_round_toast_hint, { x: middle.x, y: hintY });
    renderEdge(canvas, width, top, progress);
    renderEdge(canvas, width, top + height, 1 - progress);
    canvas.restore();
  }

  /** It lands where the panel will show it, and beats once. */
  private renderFlight(canvas: CanvasRenderingContext2D, progress: number): void {
    const { multipleX, rowY } = this.layOut(canvas);
    const { mark } = this.panel;
    const target = this.panel.markCentre(canvas);
    const way = ease(progress / 0.49);
    // Without the clamp the sine would already swing before the landing. It rises from 0 at 0.7 to
    // 0.2 at 0.85, and is back at 0 at the end.
    const beat = 0.2 * Math.sin(Math.PI * clamp((progress - 0.7) / 0.3, 0, 1));
    // Drawn in the panel's style, but first enlarged to the banner's font size. For a mark of 16
    // pixels that is 32 / 16 = 2, which shrinks to 1 by 0.7.
    const scale = lerp(this.score.look.fontSize / mark.look.fontSize, 1, Math.min(progress / 0.7, 1)) + beat;
    canvas.save();
    canvas.translate(lerp(multipleX, target.x, way), lerp(rowY, target.y, way));
    canvas.scale(scale, scale);
    mark.render(canvas, this.multiple, { x: 0, y: 0 });
    canvas.restore();
  }

  private layOut(canvas: CanvasRenderingContext2D) {
    const middle = centreOf(this.scene.layout.boardRect);
    const titleHeight = this.title.measure(canvas, "0").height;
    const row = this.score.measure(canvas, S.score);
    const multiple = this.score.measure(canvas, this.multiple);
    const hintHeight = titleHeight;
    // The 100 pixels are the gaps: 20 above the title, 10 below it, 50 between the middle of the
    // row and the hint, and 20 at the end. With text heights of 20, 40 and 20 the band is 180
    // high, and the row's middle is 90 below its top.
    const height = 100 + titleHeight + row.height + hintHeight;
    const top = middle.y - height / 2;
    const rowLeft = middle.x - (row.width + 4 + multiple.width) / 2;
    const rowY = top + 30 + titleHeight + row.height;
    return {
      middle,
      top,
      height,
      titleY: top + 20 + titleHeight / 2,
      rowY,
      hintY: rowY + 50 + hintHeight / 2,
      scoreX: rowLeft + row.width / 2,
      multipleX: rowLeft + row.width + 4 + multiple.width / 2,
    };
  }
}

/** A glow along the edge, and a light that runs along it from one side to the other. */
function renderEdge(canvas: CanvasRenderingContext2D, width: number, y: number, progress: number): void {
  const glow = canvas.createLinearGradient(0, y - 25, 0, y + 25);
  glow.addColorStop(0, argbToCss(edgeColour, 0));
  glow.addColorStop(0.5, argbToCss(edgeColour, 0.4));
  glow.addColorStop(1, argbToCss(edgeColour, 0));
  canvas.fillStyle = glow;
  canvas.fillRect(0, y - 25, width, 50);
  const length = width - 40;
  // Lets the brightest point start and end outside the canvas. At a width of 390 the light is 350
  // long and `left` goes from -260 to 300, so its middle goes from -85 to 475.
  const left = 20 + lerp(-0.8, 0.8, progress) * length;
  const light = canvas.createLinearGradient(left, 0, left + length, 0);
  light.addColorStop(0, "#fff0");
  light.addColorStop(0.5, "#fff");
  light.addColorStop(1, "#fff0");
  canvas.fillStyle = light;
  canvas.fillRect(left, y - 1, length, 2);
}
