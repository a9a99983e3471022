import type { Rect } from "../../../canvas/geometry";
import type { GameLayout } from "../game-layout";

interface TraySlots {
  /** The background of the three pieces. */
  readonly tray: Rect;
  /** One for each of the tray's pieces, followed by the holder slot. */
  readonly slots: readonly [Rect, Rect, Rect, Rect];
}

/** Relative to the tray's height. */
const margin = 0.085;
const slotGap = 0.033;
const holderGap = 0.13;

type TrayLayout = Pick<GameLayout, "boardRect" | "boardPadding" | "trayCenter" | "trayHeight">;

/** Three slots side by side, followed by the holder slot if there is one. Together they are as wide as the board. */
export function traySlots(
  { boardRect, boardPadding, trayCenter, trayHeight: height }: TrayLayout,
  hasHolder = true,
): TraySlots {
  const left = boardRect.left - boardPadding;
  const top = trayCenter.y - height / 2;
  const wholeWidth = boardRect.width + 2 * boardPadding;
  const holder = { left: left + wholeWidth - height, top, width: height, height };
  const besideTray = hasHolder ? (1 + holderGap) * height : 0;
  const tray = { left, top, width: wholeWidth - besideTray, height };
  const width = (tray.width - 2 * (margin + slotGap) * height) / 3;
  const slot = (place: number): Rect => ({
    left: left + margin * height + place * (width + slotGap * height),
    top,
    width,
    height,
  });
  return { tray, slots: [slot(0), slot(1), slot(2), holder] };
}
