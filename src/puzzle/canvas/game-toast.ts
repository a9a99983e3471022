import { clamp } from "../../base/numbers";
import type { GameObj } from "../../canvas/game-obj";
import type { Mover, Stage } from "../../canvas/stage";

/** Something that shows over the game for a while and is then gone. */
export interface GameToast {
  readonly seconds: number;
  /** Draws the moment at this share of its time. */
  render(canvas: CanvasRenderingContext2D, progress: number): void;
}

/** How much of the toasts is left while the player aims. */
const faintest = 0.2;
const secondsToFade = 0.15;

/** All toasts of a canvas. Later ones cover earlier ones, and none hides the board from a player who aims. */
export class GameToasts implements GameObj, Mover {
  /** Those with an age below 0 are yet to come. */
  private shown: { readonly toast: GameToast; age: number }[] = [];
  private opacity = 1;

  constructor(
    private readonly stage: Stage,
    private readonly isAiming: () => boolean,
  ) {}

  get running(): boolean {
    return this.shown.length > 0;
  }

  /** After so many seconds. */
  show(toast: GameToast, delay = 0): void {
    if (!this.running) this.opacity = 1;
    this.shown.push({ toast, age: -delay });
    this.stage.start(this);
  }

  update(seconds: number): void {
    for (const shown of this.shown) shown.age += seconds;
    this.shown = this.shown.filter(({ toast, age }) => age < toast.seconds);
    const fading = (this.isAiming() ? -1 : 1) * (seconds / secondsToFade);
    this.opacity = clamp(this.opacity + fading, faintest, 1);
  }

  render(canvas: CanvasRenderingContext2D): void {
    canvas.save();
    canvas.globalAlpha = this.opacity;
    for (const { toast, age } of this.shown) if (age >= 0) toast.render(canvas, age / toast.seconds);
    canvas.restore();
  }
}
