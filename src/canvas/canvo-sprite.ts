import { createAtom, type IAtom } from "mobx";
import type { Rect } from "./geometry";
import type { Stage } from "./stage";

/** A packaged picture that is drawn into rectangles. Until it has loaded, nothing is drawn. */
export class CanvoSprite {
  private picture: ImageBitmap | undefined;
  /** Whoever drew nothing draws anew when there is a picture. */
  private readonly arrival: IAtom | undefined;

  constructor({ pictures }: Stage, path: string) {
    this.picture = pictures.get(path);
    if (this.picture) return;
    const arrival = createAtom(path);
    this.arrival = arrival;
    void pictures.preCache(path).then((picture) => {
      this.picture = picture;
      arrival.reportChanged();
    });
  }

  render(canvas: CanvasRenderingContext2D, rect: Rect, opacity = 1): void {
    if (!this.picture) this.arrival?.reportObserved();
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
