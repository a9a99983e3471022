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

/** A bar with round ends. Each colour is at its share of the distance from top to bottom. */
export function fillShiny(
  canvas: CanvasRenderingContext2D,
  { left, top, width, height }: Rect,
  colours: readonly (readonly [share: number, colour: string])[],
): void {
  const gradient = canvas.createLinearGradient(0, top, 0, top + height);
  for (const [share, colour] of colours) gradient.addColorStop(share, colour);
  canvas.fillStyle = gradient;
  canvas.beginPath();
  canvas.roundRect(left, top, width, height, height / 2);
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
