import { ease } from "../../../base/easing";
import { clamp, lerp } from "../../../base/numbers";
import type { GameToast } from "../../../canvas/game-toast";
import { centreOf, type Rect, rectAround } from "../../../canvas/geometry";
import { BlockData } from "../../rules/block-data";
import type { CollectedItem } from "../../rules/items";
import type { Scene } from "../scene";

// In seconds.
const flight = 0.7;
const rhythm = 0.06;

interface FlyingItem {
  readonly item: CollectedItem;
  readonly from: Rect;
  readonly target: Rect;
  /** In seconds. */
  readonly start: number;
}

/** What was collected, on its way to where it is counted. */
export class ItemFlight implements GameToast {
  readonly seconds: number;
  private readonly items: readonly FlyingItem[];

  constructor(
    private readonly scene: Pick<Scene, "layout" | "looks">,
    collected: readonly CollectedItem[],
    targetOf: (id: number) => Rect | undefined,
    readonly onEnd: () => void,
    startOf = (_: CollectedItem, place: number) => place * rhythm,
  ) {
    const cells = scene.layout.cellRects;
    this.items = collected.flatMap((item, place): FlyingItem | [] => {
      const from = cells[item.index];
      const target = targetOf(item.id);
      return from && target ? { item, from, target, start: startOf(item, place) } : [];
    });
    this.seconds = flight + Math.max(0, ...this.items.map(({ start }) => start));
  }

  render(canvas: CanvasRenderingContext2D, progress: number): void {
    for (const { item, from, target, start } of this.items) {
      const share = clamp((progress * this.seconds - start) / flight, 0, 1);
      if (share === 1) continue;
      const way = ease(share);
      const [cell, counter] = [centreOf(from), centreOf(target)];
      // It jumps up from its cell before it goes.
      const centre = {
        x: lerp(cell.x, counter.x, way),
        y: lerp(cell.y, counter.y, way) - 30 * Math.sin(Math.PI * share),
      };
      const width = lerp(1.1 * from.width, target.width, way);
      this.scene.looks.render(canvas, BlockData.collection(item.id, 1), rectAround(centre, width));
    }
  }
}
