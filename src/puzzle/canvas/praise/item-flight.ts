import { ease } from "../../../base/easing";
import { lerp } from "../../../base/numbers";
import type { GameToast } from "../../../canvas/game-toast";
import { centreOf, type Rect, rectAround } from "../../../canvas/geometry";
import { BlockData } from "../../rules/block-data";
import type { Scene } from "../scene";
import type { ItemCounter } from "./item-counter";

/** A collected item that flies from its cell to its counter. */
export class ItemFlight implements GameToast {
  readonly seconds = 0.7;
  private readonly look: BlockData;

  constructor(
    private readonly scene: Pick<Scene, "looks">,
    item: number,
    private readonly cell: Rect,
    private readonly counter: ItemCounter,
  ) {
    this.look = BlockData.collection(item, 1);
    counter.takeOff();
  }

  render(canvas: CanvasRenderingContext2D, progress: number): void {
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
