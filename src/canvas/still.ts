import { createAtom, Reaction } from "mobx";
import type { GameObj } from "./game-obj";
import type { Rect } from "./geometry";
import { onPixels, pixelRatio } from "./pixel-ratio";
import { smoothPictures } from "./smooth-pictures";

/**
 * Shows something that seldom changes as one picture, which each frame draws in one step. Like the canvas itself, the
 * picture follows what MobX observes of its content, and is made anew when that has changed.
 *
 * It is the place for texts: browsers may lay the whole page out before they write on a canvas in it.
 */
export class Still implements GameObj {
  private readonly picture = document.createElement("canvas");
  private isDrawn = false;
  private state: string | undefined;
  private readonly shown = createAtom("still", undefined, () => this.drop());
  private readonly content = new Reaction("still", () => {
    this.isDrawn = false;
    this.shown.reportChanged();
  });

  constructor(
    /** What is drawn outside of it doesn't show. */
    private readonly area: Rect,
    private readonly draw: (canvas: CanvasRenderingContext2D) => void,
  ) {
    // A phone that has slept may have lost it.
    this.picture.addEventListener("contextrestored", () => {
      this.isDrawn = false;
      this.shown.reportChanged();
    });
  }

  /** What looks different in a way that MobX can't see has another state, and is made anew in this frame. */
  render(canvas: CanvasRenderingContext2D, state?: string): void {
    if (state !== this.state) this.isDrawn = false;
    this.state = state;
    const { left, top, width, height } = this.prepare();
    canvas.drawImage(this.picture, left, top, width, height);
  }

  /** A part of it alone, anywhere and in any size. */
  renderPart(canvas: CanvasRenderingContext2D, part: Rect, { left, top, width, height }: Rect): void {
    const whole = this.prepare();
    const { picture } = this;
    // The page may have been zoomed since it was drawn.
    const scale = picture.width / whole.width;
    // Between two pixels of the screen it would blur.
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

  /** Draws it where that is due, and answers where it lies. Whoever shows it soon has it ready. */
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
    // Another size also clears it.
    picture.width = Math.round(width * scale);
    picture.height = Math.round(height * scale);
    smoothPictures(context);
    context.setTransform(scale, 0, 0, scale, -left * scale, -top * scale);
    this.content.track(() => this.draw(context));
    this.isDrawn = true;
  }

  /** Nobody shows it any more. Phones may keep the pixels of a picture that is gone for long. */
  private drop(): void {
    this.content.track(() => {});
    this.isDrawn = false;
    this.picture.width = 0;
  }
}
