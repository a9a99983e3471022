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

/** A picture of the current state of a part of a game. Its style sets the width or the height. */
export function CanvasPreview({ view, className }: CanvasPreviewProps) {
  const element = useRef<HTMLCanvasElement>(null);

  useLayoutEffect(() => {
    const canvas = element.current;
    if (!canvas) return;
    const { left, top, width, height } = view.rect;
    canvas.style.aspectRatio = `${width} / ${height}`;
    let cancel = () => {};
    let drawnWidth = 0;
    // A resize observer runs after the layout; reading the size earlier would force another one. The drawing waits,
    // as that frame is busy enough.
    const resizing = new ResizeObserver(() => {
      // If the canvas was small because the phone was held sideways, the picture would be blurred.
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
