import { GameAnimation } from "./game-animation";
import type { GameObj } from "./game-obj";
import { contains, type Point, type Rect } from "./geometry";
import type { Stage } from "./stage";

export abstract class GameButton implements GameObj {
  /** Set for a moment after a tap. */
  pressed = false;

  constructor(
    readonly area: Rect,
    readonly onTap: () => void,
  ) {}

  abstract render(canvas: CanvasRenderingContext2D): void;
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
    for (const button of this.buttons.toReversed()) {
      if (!contains(button.area, point)) continue;
      button.pressed = true;
      this.release.startAnimation();
      button.onTap();
    }
  }

  render(canvas: CanvasRenderingContext2D): void {
    for (const button of this.buttons) button.render(canvas);
  }
}
