import { clamp } from "../base/numbers";
import type { GameObj } from "./game-obj";
import type { Mover, Stage } from "./stage";

/** Something that appears over the game for a while. */
export interface GameToast {
  readonly seconds: number;
  /** Draws the toast at this share of its time. */
  render(canvas: CanvasRenderingContext2D, progress: number): void;
  /** Whether it looks the same as in the previous frame. */
  restsAt?(progress: number): boolean;
  onEnd?(): void;
}

interface ShownToast {
  readonly toast: GameToast;
  /** In seconds. Negative before it appears. */
  age: number;
  opacity: number;
}

const secondsToFade = 0.15;

/** All toasts of a canvas. Later ones cover earlier ones, and all fade out while the player aims. */
export class GameToasts implements GameObj, Mover {
  drawsNothing = false;
  private shown: ShownToast[] = [];

  constructor(
    private readonly stage: Stage,
    private readonly isAiming: () => boolean,
  ) {}

  get running(): boolean {
    return this.shown.length > 0;
  }

  show(toast: GameToast, delay = 0): void {
    this.shown.push({ toast, age: -delay, opacity: 1 });
    this.stage.start(this);
  }

  update(seconds: number): void {
    const fading = (this.isAiming() ? -1 : 1) * (seconds / secondsToFade);
    this.drawsNothing = true;
    for (const shown of this.shown) {
      const before = lookOf(shown);
      shown.age += seconds;
      shown.opacity = clamp(shown.opacity + fading, 0, 1);
      if (isOver(shown) || lookOf(shown) !== before) this.drawsNothing = false;
    }
    const over = this.shown.filter(isOver);
    if (over.length === 0) return;
    this.shown = this.shown.filter((shown) => !isOver(shown));
    for (const { toast } of over) toast.onEnd?.();
  }

  render(canvas: CanvasRenderingContext2D): void {
    for (const shown of this.shown) {
      if (isHidden(shown)) continue;
      const { toast, age, opacity } = shown;
      canvas.save();
      canvas.globalAlpha = opacity;
      toast.render(canvas, age / toast.seconds);
      canvas.restore();
    }
  }
}

/** Once hidden, it doesn't come back. It only runs on if something waits for its end. */
const isOver = ({ toast, age, opacity }: ShownToast): boolean =>
  age >= toast.seconds || (opacity === 0 && !toast.onEnd);

const isHidden = ({ age, opacity }: ShownToast): boolean => age <= 0 || opacity === 0;

/** Returns the same number for moments that look alike. */
function lookOf(shown: ShownToast): number {
  const { toast, age, opacity } = shown;
  if (isHidden(shown)) return 0;
  return toast.restsAt?.(age / toast.seconds) ? opacity : 1 + age;
}
