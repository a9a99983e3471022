import { createAtom, Reaction } from "mobx";
import type { GameObj } from "./game-obj";
import type { Rect } from "./geometry";
import { pixelRatio } from "./pixel-ratio";

/**
 * Shows something that seldom changes as one picture, which each frame draws in one step. Like the canvas itself, the
 * picture follows what MobX observes of its content, and is drawn anew when that has changed.
 */
export class Still implements GameObj {
  private readonly picture = document.createElement("canvas");
  private isDrawn = false;
  private readonly shown = createAtom("still", undefined, () => this.drop());
  private readonly content = new Reaction("still", () => {
    this.isDrawn = false;
    this.shown.reportChanged();
  });

  constructor(
    /** What is drawn outside of it doesn't show. */
    private readonly area: Rect,
    private readonly draw: (canvas: CanvasRenderingContext2D) => void,
  ) {}

  render(canvas: CanvasRenderingContext2D): void {
    this.shown.reportObserved();
    const { picture } = this;
    const scale = pixelRatio();
    // Between two pixels of the screen, the picture would blur.
    const left = Math.floor(this.area.left * scale);
    const top = Math.floor(this.area.top * scale);
    if (!this.isDrawn) {
      this.isDrawn = true;
      const width = Math.ceil((this.area.left + this.area.width) * scale) - left;
      const height = Math.ceil((this.area.top + this.area.height) * scale) - top;
      const context = picture.getContext("2d") as CanvasRenderingContext2D;
      if (picture.width !== width) picture.width = width;
      if (picture.height !== height) picture.height = height;
      context.resetTransform();
      context.clearRect(0, 0, width, height);
      context.setTransform(scale, 0, 0, scale, -left, -top);
      this.content.track(() => this.draw(context));
    }
    canvas.drawImage(picture, left / scale, top / scale, picture.width / scale, picture.height / scale);
  }

  /** Nobody shows it any more. Phones may keep the pixels of a picture that is gone for long. */
  private drop(): void {
    this.content.track(() => {});
    this.isDrawn = false;
    this.picture.width = 0;
  }
}
