import type { GameTheme } from "../skins/game-theme";
import { inflated, type Rect } from "./geometry";
import { fillRounded, outlineRounded } from "./rounded";

/** The background of a game bar: three plates on top of each other, the outer and the inner one with an outline. */
export function renderContainer(
  canvas: CanvasRenderingContext2D,
  viewport: Rect,
  { gameBarBgColors, gameBarBorderColors }: Pick<GameTheme, "gameBarBgColors" | "gameBarBorderColors">,
): void {
  const inner = inflated(viewport, -5.5);
  fillRounded(canvas, viewport, 8, gameBarBgColors[0]);
  outlineRounded(canvas, viewport, 8, gameBarBorderColors[0], 2);
  fillRounded(canvas, inflated(viewport, -4), 7, gameBarBgColors[1]);
  fillRounded(canvas, inner, 6, gameBarBgColors[2]);
  outlineRounded(canvas, inner, 6, gameBarBorderColors[2], 1);
}
