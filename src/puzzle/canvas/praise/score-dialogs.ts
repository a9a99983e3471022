import { clamp } from "../../../base/numbers";
import { CustomTextConfig } from "../../../canvas/custom-text-config";
import type { Digits } from "../../../canvas/digits";
import type { GameObj } from "../../../canvas/game-obj";
import type { GameToast } from "../../../canvas/game-toast";
import { centreOf, type Point, rectAround } from "../../../canvas/geometry";
import type { LottieCache } from "../../../canvas/lottie-cache";
import type { Drop } from "../../engine/game-host";
import { positionOf } from "../../rules/board-cells";
import type { WipedData } from "../../rules/wiped-data";
import type { GameLayout } from "../game-layout";
import type { Scene } from "../scene";
import { praiseForDrop } from "./praise-for-drop";
import { bouncing, floating, ScoreDialog, swinging } from "./score-dialog";
import { ScoreDialogPictures } from "./score-dialog-pictures";

/** Pictures have their own size on a board of this width, and scale with other boards. */
const usualBoardWidth = 361;
const dark = 0xff1c0538;

export const fillText = new CustomTextConfig({
  colour: 0xffffffff,
  fontSize: 28,
  outline: { colour: dark, width: 5 },
});

/** What a game's pop-ups share. */
interface PopUpServices {
  readonly animations: Pick<LottieCache, "get">;
  /** In the style of `fillText`. */
  readonly digits: Digits;
}

/** What pops up over the board after a drop. */
export function scoreDialogs(scene: Scene, { animations, digits }: PopUpServices, drop: Drop): GameToast[] {
  // There is nothing to show.
  if (drop.points === 0 && !praiseForDrop(drop).burst) return [];
  return drop.wiped.willWipe ? wipeDialogs(scene, animations, drop) : [fillDialog(scene, digits, drop)];
}

/** The points of a piece, above it. */
function fillDialog({ layout }: Scene, digits: Digits, { matched, points }: Drop): ScoreDialog {
  const text = `+${points}`;
  const cells = cellCentres(layout, (row, col) => matched.containsAndNotEmpty(row, col));
  const centre = {
    x: withinEdges(layout, middleOf(cells).x, 36 * text.length),
    y: Math.min(...cells.map(({ y }) => y)) - 1.1 * layout.cellWidth,
  };
  const content: GameObj = { render: (canvas) => digits.render(canvas, text, { x: 0, y: 0 }) };
  return new ScoreDialog(content, centre, 1, floating);
}

function wipeDialogs(
  { layout, stage, theme }: Scene,
  animations: Pick<LottieCache, "get">,
  drop: Drop,
): GameToast[] {
  const { word, burst } = praiseForDrop(drop);
  const { boardRect } = layout;
  // Boards that are pictures are dark, like the score's panel.
  const background =
    theme.boardBgColor.themeType === "color" ? theme.boardBgColor.color : theme.gameBarScoreBgColor;
  const pictures = new ScoreDialogPictures(stage, drop, background);
  const size = boardRect.width / usualBoardWidth;
  const middle = middleOfWipe(layout, drop.wiped);
  if (!burst) {
    const x = withinEdges(layout, middle.x, size * pictures.width);
    return [new ScoreDialog(pictures, { x, y: middle.y }, size, floating)];
  }
  const { x, y } = centreOf(boardRect);
  // Leaves room for the spring.
  const reach = boardRect.height / 2 - 0.6 * size * pictures.height;
  const centre = { x, y: clamp(middle.y, y - reach, y + reach) };
  const light = rectAround(centre, 2 * x);
  return [
    { seconds: 1, render: (canvas, progress) => animations.get(burst)?.draw(canvas, light, progress) },
    new ScoreDialog(pictures, centre, size, word === "amazing" ? swinging : bouncing),
  ];
}

/** The middle of all cells in the lines that were wiped. */
export const middleOfWipe = (layout: GameLayout, wiped: WipedData): Point =>
  middleOf(cellCentres(layout, (row, col) => wiped.contains(row, col)));

const cellCentres = ({ cellRects }: GameLayout, includes: (row: number, col: number) => boolean): Point[] =>
  cellRects.filter((_, index) => includes(positionOf(index).row, positionOf(index).col)).map(centreOf);

const middleOf = (points: readonly Point[]): Point => ({
  x: points.reduce((sum, { x }) => sum + x, 0) / points.length,
  y: points.reduce((sum, { y }) => sum + y, 0) / points.length,
});

/** Moves something of this width inside the board's edges. */
const withinEdges = ({ boardRect }: GameLayout, x: number, width: number): number =>
  clamp(x, boardRect.left + width / 2, boardRect.left + boardRect.width - width / 2);
