import type { GameObj } from "./game-obj";
import { type Point, type Rect, rectAround } from "./geometry";
import type { Layer } from "./layer-view";
import type { Pictures } from "./pictures";
import { Stage } from "./stage";

export interface Pose {
  readonly centre: Point;
  readonly scale: number;
  /** In radians. */
  readonly angle?: number;
}

/** Carries one object over the others. The canvas moves as a whole, so the object isn't redrawn while it moves. */
export class Carrier implements Layer {
  readonly stage: Stage;
  area: Rect = rectAround({ x: 0, y: 0 }, 0);
  private carried: GameObj | undefined;
  private canvas: HTMLCanvasElement | undefined;

  constructor(pictures: Pictures) {
    this.stage = new Stage(pictures);
  }

  onShow(canvas: HTMLCanvasElement): void {
    this.canvas = canvas;
    canvas.style.willChange = "transform";
    this.moveTo(gone);
  }

  /** Makes room for objects that are drawn around (0, 0), up to this distance from there. */
  reserve(reach: number): void {
    this.area = rectAround({ x: 0, y: 0 }, 2 * reach);
    this.stage.invalidate();
  }

  carry(object: GameObj): void {
    this.carried = object;
    this.stage.invalidate();
  }

  moveTo({ centre, scale, angle = 0 }: Pose): void {
    if (!this.canvas) return;
    // Kept short, as browsers parse this text for every movement of the finger.
    const place = `translate(${Math.round(centre.x)}px,${Math.round(centre.y)}px)`;
    const look = scale === 1 && angle === 0 ? "" : ` rotate(${angle}rad) scale(${scale})`;
    this.canvas.style.transform = place + look;
  }

  /** The object is drawn elsewhere again. Another one may already have replaced it here. */
  release(object: GameObj): void {
    if (this.carried !== object) return;
    this.carried = undefined;
    this.stage.invalidate();
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (this.carried) this.carried.render(canvas);
    else this.moveTo(gone);
  }
}

const gone: Pose = { centre: { x: 0, y: 0 }, scale: 0 };
