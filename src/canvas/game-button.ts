import { GameAnimation } from "./game-animation";
import type { GameObj } from "./game-obj";
import { contains, type Point, type Rect } from "./geometry";
import type { Stage } from "./stage";

export abstract class GameButton implements GameObj {
  pressed = false;
  disabled = false;

  constructor(
    readonly area: Rect,
    protected readonly onTap?: () => void,
  ) {}

  abstract render(canvas: CanvasRenderingContext2D): void;

  protected disabledOnTap(): void {}

  /** Answers whether the button took the tap. */
  tap(point: Point): boolean {
    const hit = this.onTap !== undefined && contains(this.area, point);
    this.pressed = hit && !this.disabled;
    if (!hit) return false;
    if (this.disabled) this.disabledOnTap();
    else this.onTap?.();
    return true;
  }
}

/** The buttons of one canvas object. A tapped one looks pressed for a tenth of a second. */
export class GameButtons implements GameObj {
  private readonly release: GameAnimation;

  constructor(
    stage: Stage,
    private readonly buttons: readonly GameButton[],
  ) {
    this.release = new GameAnimation(stage, 0.1, {
      onFinish: () => {
        for (const button of buttons) button.pressed = false;
      },
    });
  }

  /** Overlapping buttons all get the tap, the last added first. */
  tap(point: Point): void {
    const taken = this.buttons.toReversed().filter((button) => button.tap(point));
    if (taken.length > 0) this.release.startAnimation();
  }

  render(canvas: CanvasRenderingContext2D): void {
    for (const button of this.buttons) button.render(canvas);
  }
}
