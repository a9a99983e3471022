import { argbToCss, type Colour } from "../base/colour";
import type { Rect } from "./geometry";

/** An icon in a single colour, which the caller chooses. It is made from the text of a square SVG file. */
export class SvgObj {
  private readonly shape = new Path2D();
  private readonly side: number;

  constructor(svg: string) {
    this.side = Number(/viewBox="0 0 (\d+)/.exec(svg)?.[1]);
    for (const [, outline] of svg.matchAll(/ d="([^"]+)"/g)) this.shape.addPath(new Path2D(outline));
  }

  render(canvas: CanvasRenderingContext2D, { left, top, width }: Rect, colour: Colour): void {
    const scale = width / this.side;
    canvas.save();
    canvas.translate(left, top);
    canvas.scale(scale, scale);
    canvas.fillStyle = argbToCss(colour);
    canvas.fill(this.shape);
    canvas.restore();
  }
}
