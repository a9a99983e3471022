import { observable, runInAction } from "mobx";
import { elasticOut } from "../base/easing";
import { lerp } from "../base/numbers";
import { GameAnimation } from "./game-animation";
import type { GameObj } from "./game-obj";
import { centreOf, type Rect } from "./geometry";
import type { Stage } from "./stage";

const pressedScale = 0.9;

/** The picture of a button. An invisible HTML button on top of it receives the taps. */
export abstract class GameButton implements GameObj {
  @observable accessor pressed = false;
  private scale = 1;
  private lastScale = 1;
  /** The same spring as that of HTML buttons. */
  private readonly spring: GameAnimation;

  constructor(
    stage: Stage,
    readonly area: Rect,
    /** May return a promise that resolves when whatever it opens is closed again. */
    readonly onTap: () => unknown,
  ) {
    this.spring = new GameAnimation(stage, 0.25, {
      curve: elasticOut(0.4),
      onUpdate: (share) => {
        this.scale = lerp(this.lastScale, this.pressed ? pressedScale : 1, share);
      },
    });
  }

  /** The name for screen readers. Observable. */
  abstract get name(): string;

  press(isPressed: boolean): void {
    runInAction(() => {
      this.pressed = isPressed;
    });
    this.lastScale = this.scale;
    this.spring.startAnimation();
  }

  render(canvas: CanvasRenderingContext2D): void {
    const { x, y } = centreOf(this.area);
    canvas.save();
    canvas.translate(x, y);
    canvas.scale(this.scale, this.scale);
    canvas.translate(-x, -y);
    this.draw(canvas);
    canvas.restore();
  }

  protected abstract draw(canvas: CanvasRenderingContext2D): void;
}
