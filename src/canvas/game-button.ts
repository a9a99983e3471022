import { observable, runInAction } from "mobx";
import { GameAnimation } from "./game-animation";
import type { GameObj } from "./game-obj";
import { centreOf, contains, distance, type Point, type Rect, rectAround } from "./geometry";
import type { Stage } from "./stage";

/** In pixels. */
const fingertip = 44;

const pressedScale = 0.9;

export abstract class GameButton implements GameObj {
  /** Set for a moment after a tap. */
  @observable accessor pressed = false;

  constructor(
    readonly area: Rect,
    /** May answer when what it opens is there. */
    readonly onTap: () => unknown,
  ) {}

  /** It shrinks under the finger. */
  render(canvas: CanvasRenderingContext2D): void {
    const { x, y } = centreOf(this.area);
    const scale = this.pressed ? pressedScale : 1;
    canvas.save();
    canvas.translate(x, y);
    canvas.scale(scale, scale);
    canvas.translate(-x, -y);
    this.draw(canvas);
    canvas.restore();
  }

  protected abstract draw(canvas: CanvasRenderingContext2D): void;
}

/** The buttons of one canvas object. A tapped one looks pressed for a tenth of a second, or until it is answered. */
export class GameButtons implements GameObj {
  private readonly release: GameAnimation;
  private answer: unknown;

  constructor(
    stage: Stage,
    private readonly buttons: readonly GameButton[],
  ) {
    this.release = new GameAnimation(stage, 0.1, {
      onFinish: async () => {
        await this.answer;
        runInAction(() => {
          for (const button of buttons) button.pressed = false;
        });
      },
    });
  }

  /** Fingers often miss small buttons by a little: the nearest one within reach gets the tap. */
  tap(point: Point): void {
    const [button] = this.buttons
      .filter(({ area }) => contains(reachOf(area), point))
      .sort((a, b) => distance(centreOf(a.area), point) - distance(centreOf(b.area), point));
    if (!button) return;
    runInAction(() => {
      button.pressed = true;
    });
    this.release.startAnimation();
    this.answer = button.onTap();
  }

  render(canvas: CanvasRenderingContext2D): void {
    for (const button of this.buttons) button.render(canvas);
  }
}

const reachOf = (area: Rect): Rect =>
  rectAround(centreOf(area), Math.max(area.width, fingertip), Math.max(area.height, fingertip));
