import { useLayoutEffect, useRef } from "react";
import type { Rect } from "../canvas/geometry";

interface BoardPreviewProps {
  board: {
    /** With its frame. */
    readonly boardRect: Rect;
    renderBoard(canvas: CanvasRenderingContext2D): void;
  };
  className: string;
}

/** A small picture of the board as it stands at this moment. Its style sets the width. */
export function BoardPreview({ board, className }: BoardPreviewProps) {
  const element = useRef<HTMLCanvasElement>(null);

  useLayoutEffect(() => {
    const canvas = element.current;
    const context = canvas?.getContext("2d");
    if (!canvas || !context) return;
    const { left, top, width, height } = board.boardRect;
    const scale = (canvas.clientWidth * window.devicePixelRatio) / width;
    canvas.width = width * scale;
    canvas.height = height * scale;
    context.scale(scale, scale);
    context.translate(-left, -top);
    board.renderBoard(context);
  }, [board]);

  return <canvas ref={element} className={className} />;
}
