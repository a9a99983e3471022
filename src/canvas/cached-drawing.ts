import { createAtom, Reaction } from "mobx";
import type { GameObj } from "./game-obj";
import type { Rect } from "./geometry";
import { onPixels, pixelRatio } from "./pixel-ratio";
import { smoothPictures } from "./smooth-pictures";

/**
 * Keeps something that seldom changes as a picture, which each frame can draw in one step. Like the canvas itself, the
 * picture follows the MobX state that its content reads, and is redrawn when that changes.
 *
 * Texts should be drawn this way: before drawing text on a canvas in the page, browsers may lay out the whole page.
 */
export class CachedDrawing implements GameObj {
  private readonly picture = document.createElement("canvas");
  private isDrawn = false;
  private state: string | undefined;
  private readonly shown = createAtom("drawing", undefined, () => this.drop());
  private readonly content = new Reaction("drawing", () => {
    this.isDrawn = false;
    this.shown.reportChanged();
  });

  constructor(
    /** Anything outside this area is cut off. */
    private readonly area: Rect,
    private readonly draw: (canvas: CanvasRenderingContext2D) => void,
  ) {
    // A phone may have lost the picture while it slept.
    this.picture.addEventListener("contextrestored", () => {
      this.isDrawn = false;
      this.shown.reportChanged();
    });
  }

  /** For changes that MobX can't see, pass a `state`: another value redraws the picture in this frame. */
  render(canvas: CanvasRenderingContext2D, state?: string): void {
    if (state !== this.state) this.isDrawn = false;
    this.state = state;
    const { left, top, width, height } = this.prepare();
    canvas.drawImage(this.picture, left, top, width, height);
  }

  /** Draws only a part of it, anywhere and in any size. */
  renderPart(canvas: CanvasRenderingContext2D, part: Rect, { left, top, width, height }: Rect): void {
    const whole = this.prepare();
    const { picture } = this;
    // The page may have been zoomed since it was drawn.
    const scale = picture.width / whole.width;
    // Between two pixels of the screen, it would be blurred.
    const onPixel = (place: number) => Math.round(place * pixelRatio()) / pixelRatio();
    canvas.drawImage(
      picture,
      (part.left - whole.left) * scale,
      (part.top - whole.top) * scale,
      part.width * scale,
      part.height * scale,
      onPixel(left),
      onPixel(top),
      width,
      height,
    );
  }

  /** Redraws the picture if necessary, and returns its position. Can be called early to have the picture ready. */
  prepare(): Rect {
    this.shown.reportObserved();
    const place = onPixels(this.area, pixelRatio());
    if (!this.isDrawn) this.drawPicture(place);
    return place;
  }

  private drawPicture({ left, top, width, height }: Rect): void {
    const scale = pixelRatio();
    const { picture } = this;
    const context = picture.getContext("2d") as CanvasRenderingContext2D;
    // Setting the size also clears it.
    picture.width = Math.round(width * scale);
    picture.height = Math.round(height * scale);
    smoothPictures(context);
    context.setTransform(scale, 0, 0, scale, -left * scale, -top * scale);
    this.content.track(() => this.draw(context));
    this.isDrawn = true;
  }

  /** The picture is no longer shown. Phones may keep the pixels of an unused canvas for a long time. */
  private drop(): void {
    this.content.track(() => {});
    this.isDrawn = false;
    this.picture.width = 0;
  }
}
