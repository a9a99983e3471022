import type { Rect } from "./geometry";
import type { Stage } from "./stage";

/** A packaged picture that is drawn into rectangles. Until it has loaded, nothing is drawn. */
export class CanvoSprite {
  private picture: ImageBitmap | undefined;

  constructor(stage: Stage, path: string) {
    this.picture = stage.pictures.get(path);
    if (this.picture) return;
    void stage.pictures.preCache(path).then((picture) => {
      this.picture = picture;
      stage.invalidate();
    });
  }

  render(canvas: CanvasRenderingContext2D, rect: Rect, opacity = 1): void {
    if (!this.picture || opacity <= 0) return;
    const before = canvas.globalAlpha;
    canvas.globalAlpha = before * opacity;
    canvas.drawImage(this.picture, rect.left, rect.top, rect.width, rect.height);
    canvas.globalAlpha = before;
  }
}
