/*
 * Puts together the canvas parts that surround the board in a daily challenge: the bar, the props,
 * the praise and the lesson's hand. The bar is built first, because the item flights need the same
 * instance that is drawn above the board.
 */
import type { Furniture, GameParts } from "../../puzzle/canvas/furniture";
import { ItemFlights } from "../../puzzle/canvas/praise/item-flights";
import { Praise, type PraiseServices } from "../../puzzle/canvas/praise/praise";
import { PropertyList } from "../../puzzle/canvas/props/property-list";
import type { Drop } from "../../puzzle/engine/game-host";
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
  furnish: ({ bar: room, props, above, isAiming }) => {
    const { propRow } = props.layout;
    const bar = new DailyBar(room, game);
    return {
      bar,
      props: propRow && new LessonProps(new PropertyList(props, propRow), () => !game.isLesson),
      praise: new DailyPraise(new Praise(above, services, isAiming), new ItemFlights(above, bar)),
      overlay: new LessonHand(game, above, undefined, isAiming),
    };
  },
});

/**
 * Joins the praise and the item flights into one part, so that both get every drop. The flights
 * are rendered second and so pass over the praise.
 */
class DailyPraise {
  constructor(
    private readonly praise: Praise,
    private readonly flights: ItemFlights,
  ) {}

  showDrop(drop: Drop): void {
    this.praise.showDrop(drop);
    this.flights.showDrop(drop);
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.praise.render(canvas);
    this.flights.render(canvas);
  }
}
