import type { GameObj } from "../../../canvas/game-obj";
import { GameToasts } from "../../../canvas/game-toast";
import type { Rect } from "../../../canvas/geometry";
import type { CollectedItem } from "../../rules/items";
import type { Scene } from "../scene";
import { ItemFlight } from "./item-flight";

interface ItemCounter {
  /** Where an item is counted. */
  placeOf?(item: number): Rect | undefined;
  /** What was collected is on its way there. */
  takeOff?(): void;
  /** It has arrived. */
  land?(): void;
}

/** Lets what was collected fly to where it is counted. */
export class ItemFlights implements GameObj {
  private readonly flights: GameToasts;

  constructor(
    private readonly scene: Scene,
    private readonly counter: ItemCounter,
  ) {
    this.flights = new GameToasts(scene.stage, () => false);
  }

  /** One after the other, unless they have a time of their own, in seconds. */
  show(items: readonly CollectedItem[], startOf?: (item: CollectedItem) => number): void {
    if (items.length === 0) return;
    const { scene, counter } = this;
    counter.takeOff?.();
    this.flights.show(
      new ItemFlight(
        scene,
        items,
        (item) => counter.placeOf?.(item),
        () => counter.land?.(),
        startOf,
      ),
    );
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.flights.render(canvas);
  }
}
