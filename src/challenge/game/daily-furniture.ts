import { GameToasts } from "../../canvas/game-toast";
import type { Furniture, GameParts } from "../../puzzle/canvas/furniture";
import { ItemFlight } from "../../puzzle/canvas/praise/item-flight";
import { Praise, type PraiseServices } from "../../puzzle/canvas/praise/praise";
import { PropertyList } from "../../puzzle/canvas/props/property-list";
import type { Scene } from "../../puzzle/canvas/scene";
import type { Drop } from "../../puzzle/engine/game-host";
import { collectedItems } from "../../puzzle/rules/items";
import { LessonHand } from "../../tutorial/lesson-hand";
import { LessonProps } from "../../tutorial/lesson-props";
import type { ChallengeGameStore } from "./challenge-game-store";
import { DailyBar } from "./daily-bar";

export interface DailyParts extends GameParts {
  readonly bar: DailyBar;
}

/** The items above the board, the props below it, and what a wipe collects in between. */
export const dailyFurniture = (
  game: ChallengeGameStore,
  services: PraiseServices,
): Furniture<DailyParts> => ({
  hasPropRow: true,
  furnish: ({ controls, hand, isAiming }) => {
    const { propRow } = controls.layout;
    const bar = new DailyBar(controls, game);
    return {
      bar,
      props: propRow && new LessonProps(new PropertyList(controls, propRow), () => !game.isLesson),
      praise: new DailyPraise(hand, bar, new Praise(hand, services, isAiming)),
      overlay: new LessonHand(game, hand, undefined, isAiming),
    };
  },
});

/** What a wipe collects flies to the bar. */
class DailyPraise {
  private readonly flights: GameToasts;

  constructor(
    private readonly scene: Scene,
    private readonly bar: DailyBar,
    private readonly praise: Praise,
  ) {
    this.flights = new GameToasts(scene.stage, () => false);
  }

  showDrop(drop: Drop): void {
    this.praise.showDrop(drop);
    const items = collectedItems(drop);
    if (items.length === 0) return;
    const flight = new ItemFlight(
      this.scene,
      items,
      () => this.bar.itemRect,
      () => this.bar.land(),
    );
    this.flights.show(flight);
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.praise.render(canvas);
    this.flights.render(canvas);
  }
}
