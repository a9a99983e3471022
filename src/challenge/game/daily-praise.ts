import type { GameObj } from "../../canvas/game-obj";
import { bombTime } from "../../puzzle/canvas/board/board-wipes";
import { ItemFlights } from "../../puzzle/canvas/praise/item-flights";
import { Praise, type PraiseServices } from "../../puzzle/canvas/praise/praise";
import type { Scene } from "../../puzzle/canvas/scene";
import type { Drop } from "../../puzzle/engine/game-host";
import { type CollectedItem, collectedItems } from "../../puzzle/rules/items";
import type { DailyBar } from "./daily-bar";

/** In milliseconds, until the first item reaches the bar. */
const arrival = 700;

/** Praises drops as in other games, and lets the collected items fly to the bar. */
export class DailyPraise implements GameObj {
  private readonly praise: Praise;
  private readonly flights: ItemFlights;

  constructor(
    private readonly scene: Scene,
    private readonly services: PraiseServices,
    isAiming: () => boolean,
    { items }: Pick<DailyBar, "items">,
  ) {
    this.praise = new Praise(scene, services, isAiming);
    this.flights = new ItemFlights(scene, () => items);
  }

  showDrop(drop: Drop): void {
    this.praise.showDrop(drop);
    const items = collectedItems(drop);
    this.flights.show(items);
    this.services.clock.after(arrival, () => this.scene.vibration.onJewelCollection(items.length));
  }

  showRevive(items: readonly CollectedItem[]): void {
    this.flights.show(items, bombTime);
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.praise.render(canvas);
    this.flights.render(canvas);
  }
}
