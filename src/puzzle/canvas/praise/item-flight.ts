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
}

/** What a drop has collected, on its way to where it is counted. */
export class ItemFlight implements GameToast {
  readonly seconds: number;
  private readonly items: readonly FlyingItem[];

  constructor(
    private readonly scene: Pick<Scene, "layout" | "looks">,
    collected: readonly CollectedItem[],
    targetOf: (id: number) => Rect | undefined,
    readonly onEnd: () => void,
  ) {
    const cells = scene.layout.cellRects;
    this.items = collected.flatMap((item): FlyingItem | [] => {
      const from = cells[item.index];
      const target = targetOf(item.id);
      return from && target ? { item, from, target } : [];
    });
    this.seconds = flight + rhythm * Math.max(0, this.items.length - 1);
  }

  render(canvas: CanvasRenderingContext2D, progress: number): void {
    for (const [place, { item, from, target }] of this.items.entries()) {
      const share = clamp((progress * this.seconds - place * rhythm) / flight, 0, 1);
      if (share === 1) continue;
      const way = ease(share);
      const [start, end] = [centreOf(from), centreOf(target)];
      // It jumps up from its cell before it goes.
      const centre = {
        x: lerp(start.x, end.x, way),
        y: lerp(start.y, end.y, way) - 30 * Math.sin(Math.PI * share),
      };
      const width = lerp(1.1 * from.width, target.width, way);
      this.scene.looks.render(canvas, BlockData.collection(item.id, 1), rectAround(centre, width));
    }
  }
}
