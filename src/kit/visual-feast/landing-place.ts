import type { GameObj } from "../../canvas/game-obj";
import { centreOf, type Rect } from "../../canvas/geometry";
import { VisualFeastAnimation } from "./visual-feast-animation";

/** In pixels: the glow fades this far inside and outside of its rim. */
const softness = 10;

/** The counter's picture, which glows while something flies to it. */
export class LandingPlace implements GameObj {
  private scale = 1;
  readonly animation = new VisualFeastAnimation({
    duration: 1000,
    from: 1,
    to: 1.15,
    repeat: -1,
    onUpdate: (scale) => {
      this.scale = scale;
    },
  });

  constructor(
    private readonly image: CanvasImageSource,
    private readonly rect: Rect,
  ) {}

  render(canvas: CanvasRenderingContext2D): void {
    if (!this.animation.isVisible) return;
    const { left, top, width, height } = this.rect;
    const { x, y } = centreOf(this.rect);
    const radius = (width / 2 + 5) * this.scale;
    const light = canvas.createRadialGradient(x, y, Math.max(0, radius - softness), x, y, radius + softness);
    light.addColorStop(0, "#ffda95e6");
    light.addColorStop(0.5, "#ffda9573");
    light.addColorStop(1, "#ffda9500");
    canvas.fillStyle = light;
    canvas.beginPath();
    canvas.arc(x, y, radius + softness, 0, 2 * Math.PI);
    canvas.fill();
    canvas.drawImage(this.image, left, top, width, height);
  }
}
