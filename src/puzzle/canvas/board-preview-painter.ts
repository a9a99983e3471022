import type { Board } from "./board";

/** Draws a board into another canvas: its frame's top left corner lies in the canvas's, and it is this wide. */
export function paintBoardPreview(canvas: CanvasRenderingContext2D, board: Board, width: number): void {
  const { boardRect } = board;
  const scale = width / boardRect.width;
  canvas.save();
  canvas.scale(scale, scale);
  canvas.translate(-boardRect.left, -boardRect.top);
  board.renderBoard(canvas);
  canvas.restore();
}
