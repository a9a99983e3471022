import { useState } from "react";
import type { Rect } from "../canvas/geometry";
import { CanvasPreview } from "./canvas-preview";

interface BoardPreviewProps {
  board: {
    /** Including its frame. */
    readonly boardRect: Rect;
    renderBoard(canvas: CanvasRenderingContext2D): void;
  };
  className: string;
}

/** A small picture of the board's current state. Its style sets the width. */
export function BoardPreview({ board, className }: BoardPreviewProps) {
  const [view] = useState({
    rect: board.boardRect,
    render: (canvas: CanvasRenderingContext2D) => board.renderBoard(canvas),
  });
  return <CanvasPreview view={view} className={className} />;
}
