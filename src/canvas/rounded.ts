import { argbToCss, type Colour } from "../base/colour";
import type { Rect } from "./geometry";

export function fillRounded(
  canvas: CanvasRenderingContext2D,
  { left, top, width, height }: Rect,
  radius: number,
  colour: Colour,
): void {
  canvas.fillStyle = argbToCss(colour);
  canvas.beginPath();
  canvas.roundRect(left, top, width, height, radius);
  canvas.fill();
}

export function outlineRounded(
  canvas: CanvasRenderingContext2D,
  { left, top, width, height }: Rect,
  radius: number,
  colour: Colour,
  lineWidth: number,
): void {
  canvas.strokeStyle = argbToCss(colour);
  canvas.lineWidth = lineWidth;
  canvas.beginPath();
  canvas.roundRect(left, top, width, height, radius);
  canvas.stroke();
}
