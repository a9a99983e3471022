import { runInAction } from "mobx";
import { GameAnimation } from "../../../canvas/game-animation";
import type { GameButton } from "../../../canvas/game-button";
import type { GameObj } from "../../../canvas/game-obj";
import type { Rect } from "../../../canvas/geometry";
import type { GameEngine } from "../../engine/game-engine";
import type { Scene } from "../scene";
import { type Property, PropertyBtn } from "./property-btn";

/** The prop buttons under the board: one at each end. */
export class PropertyList implements GameObj {
  readonly rotateRect: Rect;
  readonly buttons: readonly GameButton[];

  constructor(scene: Scene, row: Rect, { onlyRotate = false } = {}) {
    const width = 2.32 * row.height;
    const atLeft = { ...row, width };
    const atRight = { ...atLeft, left: row.left + row.width - width };
    const rotate = new PropertyBtn(scene, atLeft, new RotateProperty(scene.engine));
    this.rotateRect = atLeft;
    this.buttons = onlyRotate
      ? [rotate]
      : [rotate, new PropertyBtn(scene, atRight, new RefreshProperty(scene))];
  }

  render(canvas: CanvasRenderingContext2D): void {
    for (const button of this.buttons) button.render(canvas);
  }
}

/** Switches the rotation of pieces on and off. */
class RotateProperty implements Property {
  readonly prop = "rotate";

  constructor(private readonly engine: GameEngine) {}

  get price(): number {
    return this.engine.rotatePrice;
  }

  get canPay(): boolean {
    return this.engine.canPayRotate;
  }

  get isActive(): boolean {
    return this.engine.rotateMode;
  }

  use(): void {
    runInAction(() => {
      this.engine.wantsRotate = !this.engine.wantsRotate;
    });
  }
}

/** Deals a new tray. */
class RefreshProperty implements Property {
  readonly prop = "refresh";
  readonly isActive = false;
  private readonly engine: GameEngine;
  /** Ignores the second half of a double tap: nobody pays for another tray before having seen this one. */
  private readonly dealing: GameAnimation;

  constructor({ engine, stage }: Scene) {
    this.engine = engine;
    this.dealing = new GameAnimation(stage, 0.5);
  }

  get price(): number {
    return this.engine.refreshPrice;
  }

  get canPay(): boolean {
    return this.engine.canPayRefresh;
  }

  use(): void {
    if (this.dealing.running) return;
    this.dealing.startAnimation();
    this.engine.useRefreshProperty();
  }
}
