import { GameBar } from "./bar/game-bar";
import type { GameParts, PartsFactory } from "./game-parts";
import { Praise, type PraiseServices } from "./praise/praise";
import { PropertyList } from "./props/property-list";

export interface ClassicParts extends GameParts {
  readonly bar: GameBar;
  readonly praise: Praise;
}

/** Score and rounds above the board, props below it, and praise for every drop. */
export const classicParts = (services: PraiseServices): PartsFactory<ClassicParts> => ({
  hasPropRow: true,
  create: ({ bar, props, above, isAiming }) => {
    const { propRow } = props.layout;
    return {
      bar: new GameBar(bar),
      props: propRow && new PropertyList(props, propRow),
      praise: new Praise(above, services, isAiming),
    };
  },
});
