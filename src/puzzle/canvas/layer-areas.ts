import { inflated, type Rect, type Size } from "../../canvas/geometry";
import type { GameLayout } from "./game-layout";

/** The parts of the game that have a layer of their own. */
export type LayerName = "bar" | "board" | "props" | "tray" | "above";

/** Divides the screen into bands, one for each layer; the layer above them covers all of it. */
export function layerAreas({ width, height }: Size, layout: GameLayout): Readonly<Record<LayerName, Rect>> {
  const { boardRect, boardPadding, propRow } = layout;
  const frame = inflated(boardRect, boardPadding);
  const boardEnd = frame.top + frame.height;
  const propsEnd = propRow ? propRow.top + propRow.height : boardEnd;
  const band = (top: number, bottom: number): Rect => ({ left: 0, top, width, height: bottom - top });
  return {
    bar: band(0, frame.top),
    board: band(frame.top, boardEnd),
    props: band(boardEnd, propsEnd),
    tray: band(propsEnd, height),
    above: band(0, height),
  };
}
