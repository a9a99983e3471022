import { useLayoutEffect, useRef } from "react";
import { later } from "../base/frames";
import type { Rect } from "../canvas/geometry";
import { pixelRatio } from "../canvas/pixel-ratio";

/** A part of a game's canvas. */
export interface CanvasView {
  readonly rect: Rect;
  render(canvas: CanvasRenderingContext2D): void;
}

interface CanvasPreviewProps {
  view: CanvasView;
  className: string;
}

/** A picture of a part of a game as it stands at this moment. Its style sets the width or the height. */
export function CanvasPreview({ view, className }: CanvasPreviewProps) {
  const element = useRef<HTMLCanvasElement>(null);

  useLayoutEffect(() => {
    const canvas = element.current;
    if (!canvas) return;
    const { left, top, width, height } = view.rect;
    canvas.style.aspectRatio = `${width} / ${height}`;
    let cancel = () => {};
    let drawnWidth = 0;
    // Called when the page has been laid out: whoever asks earlier has that done once more. That frame has done enough.
    const resizing = new ResizeObserver(() => {
      // On a phone that was held sideways it was small, and would blur.
      if (canvas.clientWidth <= drawnWidth) return;
      drawnWidth = canvas.clientWidth;
      const scale = (drawnWidth * pixelRatio()) / width;
      cancel();
      cancel = later(() => {
        const context = canvas.getContext("2d");
        if (!context) return;
        canvas.width = width * scale;
        canvas.height = height * scale;
        context.scale(scale, scale);
        context.translate(-left, -top);
        view.render(context);
      });
    });
    resizing.observe(canvas);
    return () => {
      resizing.disconnect();
      cancel();
    };
  }, [view]);

  return <canvas ref={element} className={className} />;
}
