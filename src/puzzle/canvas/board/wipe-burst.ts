import { lerp } from "../../../base/numbers";
import type { Random } from "../../../base/random";
import { type Point, type Rect, rectAround } from "../../../canvas/geometry";

/** What flies out of a wiped cell. Sizes are relative to the cell's. */
export interface Sparks {
  readonly count: number;
  readonly sizes: readonly [smallest: number, largest: number];
  readonly seconds: readonly [shortest: number, longest: number];
  render(canvas: CanvasRenderingContext2D, rect: Rect, opacity: number): void;
}

interface Particle {
  readonly size: number;
  readonly seconds: number;
  /** To the right and down, in cells per second. */
  readonly speed: Point;
  /** In radians per second. */
  readonly spin: number;
}

const origin: Point = { x: 0, y: 0 };
/** In cells per second squared. */
const gravity = 17;

/** The sparks of one cell: they are thrown up, spin, fall and disappear. */
export class WipeBurst {
  private readonly particles: readonly Particle[];

  constructor(
    private readonly sparks: Sparks,
    private readonly centre: Point,
    private readonly cellWidth: number,
    random: Random,
  ) {
    this.particles = Array.from({ length: sparks.count }, () => ({
      size: cellWidth * lerp(...sparks.sizes, random()),
      seconds: lerp(...sparks.seconds, random()),
      speed: { x: lerp(-3.5, 3.5, random()), y: lerp(-8, -1, random()) },
      spin: lerp(-7, 7, random()),
    }));
  }

  render(canvas: CanvasRenderingContext2D, now: number): void {
    for (const { size, seconds, speed, spin } of this.particles) {
      const left = 1 - now / seconds;
      if (left <= 0) continue;
      const x = speed.x * now;
      const y = speed.y * now + (gravity * now ** 2) / 2;
      canvas.save();
      canvas.translate(this.centre.x + x * this.cellWidth, this.centre.y + y * this.cellWidth);
      canvas.rotate(spin * now);
      this.sparks.render(canvas, rectAround(origin, size * Math.min(1, 2 * left)), Math.min(1, 3 * left));
      canvas.restore();
    }
  }
}
