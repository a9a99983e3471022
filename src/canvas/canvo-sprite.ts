import type { Rect } from "./geometry";
import type { Stage } from "./stage";

/** A packaged picture that is drawn into rectangles. Until it has loaded, nothing is drawn. */
export class CanvoSprite {
  private picture: ImageBitmap | undefined;

  constructor(
    private readonly stage: Stage,
    private readonly path: string,
  ) {
    this.picture = stage.pictures.get(path);
  }

  render(canvas: CanvasRenderingContext2D, rect: Rect, opacity = 1): void {
    this.picture ??= this.stage.pictures.get(this.path);
    if (!this.picture || opacity <= 0) return;
    if (opacity === 1) {
      canvas.drawImage(this.picture, rect.left, rect.top, rect.width, rect.height);
      return;
    }
    const before = canvas.globalAlpha;
    canvas.globalAlpha = before * opacity;
    canvas.drawImage(this.picture, rect.left, rect.top, rect.width, rect.height);
    canvas.globalAlpha = before;
  }
}
