import type { GameObj } from "../../../canvas/game-obj";
import { GameToasts } from "../../../canvas/game-toast";
import type { CollectedItem } from "../../rules/items";
import type { Scene } from "../scene";
import type { ItemCounter } from "./item-counter";
import { ItemFlight } from "./item-flight";

/** In seconds. */
const rhythm = 0.06;

/** Makes collected items fly to their counters. */
export class ItemFlights implements GameObj {
  private readonly flights: GameToasts;

  constructor(
    private readonly scene: Scene,
    private readonly counterOf: (item: number) => ItemCounter | undefined,
  ) {
    this.flights = new GameToasts(scene.stage, () => false);
  }

  /** One after another, or at the given times, in seconds. */
  show(items: readonly CollectedItem[], startOf?: (item: CollectedItem) => number): void {
    const { cellRects } = this.scene.layout;
    items.forEach((item, place) => {
      const cell = cellRects[item.index];
      const counter = this.counterOf(item.id);
      if (!cell || !counter) return;
      const delay = startOf?.(item) ?? place * rhythm;
      this.flights.show(new ItemFlight(this.scene, item.id, cell, counter, delay));
    });
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.flights.render(canvas);
  }
}
