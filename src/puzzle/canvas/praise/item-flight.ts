import { ease } from "../../../base/easing";
import { lerp } from "../../../base/numbers";
import type { GameToast } from "../../../canvas/game-toast";
import { centreOf, type Rect, rectAround } from "../../../canvas/geometry";
import { BlockData } from "../../rules/block-data";
import type { Scene } from "../scene";
import type { ItemCounter } from "./item-counter";

/** In seconds. */
const duration = 0.7;

/** A collected item that waits in its cell for its turn, and then flies to its counter. */
export class ItemFlight implements GameToast {
  readonly seconds: number;
  private readonly look: BlockData;

  constructor(
    private readonly scene: Pick<Scene, "looks">,
    item: number,
    private readonly cell: Rect,
    private readonly counter: ItemCounter,
    /** In seconds. */
    private readonly delay: number,
  ) {
    this.seconds = delay + duration;
    this.look = BlockData.collection(item, 1);
    counter.takeOff();
  }

  render(canvas: CanvasRenderingContext2D, share: number): void {
    const progress = (share * this.seconds - this.delay) / duration;
    if (progress < 0) {
      this.scene.looks.render(canvas, this.look, this.cell);
      return;
    }
    const way = ease(progress);
    const [from, to] = [centreOf(this.cell), centreOf(this.counter.place)];
    // It jumps up from its cell before it flies on.
    const centre = {
      x: lerp(from.x, to.x, way),
      y: lerp(from.y, to.y, way) - 30 * Math.sin(Math.PI * progress),
    };
    const width = lerp(1.1 * this.cell.width, this.counter.place.width, way);
    this.scene.looks.render(canvas, this.look, rectAround(centre, width));
  }

  onEnd(): void {
    this.counter.land();
  }
}
