import { CachedDrawing } from "./cached-drawing";
import type { CustomTextConfig } from "./custom-text-config";
import { type Point, rectAround } from "./geometry";

const signs = "0123456789+";

/** A number that changes from frame to frame. Its digits are drawn once and copied, since drawing text is slow. */
export class Digits {
  /** The side of the square for one digit: lines are higher than letters. */
  private readonly side: number;
  private readonly written: CachedDrawing;

  constructor(private readonly text: CustomTextConfig) {
    const side = Math.ceil(1.5 * text.look.fontSize);
    this.side = side;
    this.written = new CachedDrawing(
      { left: 0, top: 0, width: signs.length * side, height: side },
      (canvas) => {
        for (const [index, sign] of [...signs].entries())
          text.render(canvas, sign, { x: (index + 0.5) * side, y: side / 2 });
      },
    );
  }

  /** Keeps the digits ready between two numbers, for numbers that are only shown now and then. */
  prepare(): void {
    this.written.prepare();
  }

  widthOf(value: number): number {
    return this.text.measure(`${value}`).width;
  }

  /** Draws the number around its centre, scaled by the zoom. */
  render(canvas: CanvasRenderingContext2D, value: number | string, { x, y }: Point, zoom = 1): void {
    const { side, text } = this;
    const digits = `${value}`;
    const { width, fontSize } = text.measure(digits);
    const step = (zoom * width) / digits.length;
    const size = (zoom * side * fontSize) / text.look.fontSize;
    [...digits].forEach((sign, index) => {
      const centre = { x: x + (index + 0.5 - digits.length / 2) * step, y };
      const place = { left: signs.indexOf(sign) * side, top: 0, width: side, height: side };
      this.written.renderPart(canvas, place, rectAround(centre, size));
    });
  }
}
