import type { GameParts, PartsFactory } from "../../puzzle/canvas/game-parts";
import type { PraiseServices } from "../../puzzle/canvas/praise/praise";
import { PropertyList } from "../../puzzle/canvas/props/property-list";
import { LessonHand } from "../../tutorial/lesson-hand";
import { LessonProps } from "../../tutorial/lesson-props";
import type { ChallengeGameStore } from "./challenge-game-store";
import { DailyBar } from "./daily-bar";
import { DailyPraise } from "./daily-praise";

export interface DailyParts extends GameParts {
  readonly bar: DailyBar;
}

/** The parts around the challenge's board: the item counter above, the props below, and the animations over it. */
export const dailyParts = (game: ChallengeGameStore, services: PraiseServices): PartsFactory<DailyParts> => ({
  hasPropRow: true,
  create: ({ bar: scene, props, above, isAiming }) => {
    const { propRow } = props.layout;
    const bar = new DailyBar(scene, game);
    return {
      bar,
      props: propRow && new LessonProps(new PropertyList(props, propRow), () => !game.isLesson),
      praise: new DailyPraise(above, services, isAiming, bar),
      overlay: new LessonHand(game, above, undefined, isAiming),
    };
  },
});
