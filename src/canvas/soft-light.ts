import { argbToCss, type Colour } from "../base/colour";
import { centreOf, type Rect } from "./geometry";

/** Fills the ellipse in a rectangle with a colour that fades towards its edge. */
export function renderSoftLight(
  canvas: CanvasRenderingContext2D,
  rect: Rect,
  colour: Colour,
  opacity: number,
): void {
  const { x, y } = centreOf(rect);
  const light = canvas.createRadialGradient(0, 0, 0, 0, 0, 1);
  light.addColorStop(0, argbToCss(colour, opacity));
  light.addColorStop(0.5, argbToCss(colour, 0.7 * opacity));
  light.addColorStop(1, argbToCss(colour, 0));
  canvas.save();
  canvas.translate(x, y);
  canvas.scale(rect.width / 2, rect.height / 2);
  canvas.fillStyle = light;
  canvas.fillRect(-1, -1, 2, 2);
  canvas.restore();
}
