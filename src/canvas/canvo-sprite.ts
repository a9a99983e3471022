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

  get hasLoaded(): boolean {
    return this.loaded !== undefined;
  }

  render(canvas: CanvasRenderingContext2D, rect: Rect, opacity = 1): void {
    const { loaded } = this;
    if (!loaded || opacity <= 0) return;
    if (opacity === 1) {
      canvas.drawImage(loaded, rect.left, rect.top, rect.width, rect.height);
      return;
    }
    const before = canvas.globalAlpha;
    canvas.globalAlpha = before * opacity;
    canvas.drawImage(loaded, rect.left, rect.top, rect.width, rect.height);
    canvas.globalAlpha = before;
  }

  private get loaded(): ImageBitmap | undefined {
    this.picture ??= this.stage.pictures.get(this.path);
    return this.picture;
  }
}
