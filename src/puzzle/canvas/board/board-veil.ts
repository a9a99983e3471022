import { argbToCss } from "../../../base/colour";
import { easeOutBack } from "../../../base/easing";
import { CustomTextConfig } from "../../../canvas/custom-text-config";
import { GameAnimation } from "../../../canvas/game-animation";
import type { GameObj } from "../../../canvas/game-obj";
import { centreOf, type Rect } from "../../../canvas/geometry";
import { inCapitals } from "../../../texts/in-capitals";
import { S } from "../../../texts/s";
import type { Scene } from "../scene";

// In seconds.
/** The player sees first how the last piece lands. */
const landing = 0.07;
const opening = 0.4;
const telling = 1.4;
const fading = 0.15;

const darkness = 0.6;

/**
 * The dark veil over a lost game. It opens from the board's middle line, shows why the game has ended, and disappears
 * when a dialog darkens the whole page.
 */
export class BoardVeil implements GameObj {
  private covered: Scene["engine"]["board"] | undefined;
  private readonly opening: GameAnimation;
  /** Runs until the reason has faded out. */
  private end: GameAnimation | undefined;
  private leaving: GameAnimation | undefined;
  private readonly reason: CustomTextConfig;

  constructor(
    private readonly scene: Pick<Scene, "engine" | "stage" | "layout" | "theme" | "page">,
    private readonly rect: Rect,
  ) {
    this.reason = new CustomTextConfig({
      colour: 0xffffffff,
      fontSize: 0.09 * rect.width,
      maxWidth: 0.88 * rect.width,
      outline: { colour: 0xff1c0538, width: 0.02 * rect.width },
    });
    this.opening = new GameAnimation(scene.stage, opening, { delay: landing });
    if (scene.engine.isOver && !scene.page?.isDimmed) this.covered = scene.engine.board;
  }

  open(onFinish: () => void): void {
    this.covered = this.scene.engine.board;
    this.leaving = undefined;
    this.opening.startAnimation();
    const delay = landing + telling - fading;
    this.end = new GameAnimation(this.scene.stage, fading, { delay, onFinish });
    this.end.startAnimation();
  }

  render(canvas: CanvasRenderingContext2D): void {
    const { engine, layout, page, theme } = this.scene;
    if (this.covered !== engine.board) return;
    if (page?.isDimmed) this.leaving ??= this.leave();
    const { left, top, width, height } = this.rect;
    const progress = this.opening.running ? this.opening.value : 1;
    if (progress === 0) return;
    const shown = height * progress;
    canvas.fillStyle = argbToCss(theme.gameBarBtnShadowColor, darkness * (1 - (this.leaving?.value ?? 0)));
    canvas.beginPath();
    canvas.roundRect(left, top + (height - shown) / 2, width, shown, layout.boardPadding);
    canvas.fill();
    if (this.end?.running) this.renderReason(canvas, easeOutBack(progress), 1 - this.end.value);
  }

  private leave(): GameAnimation {
    const leaving = new GameAnimation(this.scene.stage, fading, {
      onFinish: () => {
        this.covered = undefined;
      },
    });
    leaving.startAnimation();
    return leaving;
  }

  private renderReason(canvas: CanvasRenderingContext2D, size: number, opacity: number): void {
    const { x, y } = centreOf(this.rect);
    canvas.save();
    canvas.globalAlpha = opacity;
    canvas.translate(x, y);
    canvas.scale(size, size);
    this.reason.render(canvas, inCapitals(S.game_over_no_space), { x: 0, y: 0 });
    canvas.restore();
  }
}
