import { easeOut, easeOutQuad } from "../../../base/easing";
import { clamp, lerp } from "../../../base/numbers";
import type { Random } from "../../../base/random";
import type { CanvoSprite } from "../../../canvas/canvo-sprite";
import { type Point, rectAround } from "../../../canvas/geometry";

interface Particle {
  /** How far to the side it flies. */
  readonly reach: number;
  /** How high it rises before it comes back down, or how deep it falls where this is negative. */
  readonly height: number;
  readonly size: number;
}

const origin: Point = { x: 0, y: 0 };
const particlesInBurst = 3;

/** The particles that fly out of one wiped cell. */
export class WipeBurst {
  private readonly particles: readonly Particle[];

  constructor(
    private readonly picture: CanvoSprite,
    private readonly centre: Point,
    /** The cell's place in its line: farther ones burst later. */
    private readonly place: number,
    cellWidth: number,
    random: Random,
  ) {
    this.particles = Array.from({ length: particlesInBurst }, () => ({
      reach: cellWidth * lerp(-2, 2, random()),
      height: cellWidth * heightAt(random()),
      size: lerp(24, 40, random()),
    }));
  }

  render(canvas: CanvasRenderingContext2D, progress: number): void {
    // Of so many parts of the time it waits, then it flies for another 40.
    const wait = this.place + 1;
    const flown = easeOutQuad((progress * (wait + 40) - wait) / 40);
    // Nothing shows before it flies, so that the line stays clear until each cell's turn.
    const opacity = Math.min(easeOut(4 * progress), 10 * flown, 1 - easeOut(4 * progress - 3));
    if (opacity <= 0) return;
    for (const { reach, height, size } of this.particles) {
      // Large ones keep their size for longer.
      const scale = 1 - clamp((progress * (88 - size) - 24) / (64 - size), 0, 1);
      canvas.save();
      canvas.translate(this.centre.x + reach * flown, this.centre.y + dropAt(height, flown));
      canvas.rotate((reach / 40) * flown);
      this.picture.render(canvas, rectAround(origin, scale * size), opacity);
      canvas.restore();
    }
  }
}

/** Most particles fall; a few rise first. */
function heightAt(share: number): number {
  if (share < 1 / 9) return lerp(-2.5, -1.5, 9 * share);
  if (share < 7 / 9) return lerp(-1.5, 0.5, 1.5 * share - 1 / 6);
  return lerp(0.5, 1.5, 4.5 * share - 3.5);
}

/** Down from the centre of the cell. */
const dropAt = (height: number, flown: number): number =>
  height < 0 ? (-height * (flown + 0.5) ** 2) / 2 + height / 8 : 4 * height * (flown - 0.5) ** 2 - height;
