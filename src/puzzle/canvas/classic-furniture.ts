/*
 * Describes what surrounds the board in a classic game. The praise services are bound first, and
 * the parts are built only when furnish receives the controls, the hand and the aiming check.
 */
import { GameBar } from "./bar/game-bar";
import type { Furniture, GameParts } from "./furniture";
import { Praise, type PraiseServices } from "./praise/praise";
import { PropertyList } from "./props/property-list";

export interface ClassicParts extends GameParts {
  readonly bar: GameBar;
  readonly praise: Praise;
}

/** Score and rounds above the board, props below it, and praise for every drop. */
export const classicFurniture = (services: PraiseServices): Furniture<ClassicParts> => ({
  hasPropRow: true,
  furnish: ({ controls, hand, isAiming }) => {
    // Without a prop row, props stays undefined.
    const { propRow } = controls.layout;
    return {
      bar: new GameBar(controls),
      props: propRow && new PropertyList(controls, propRow),
      praise: new Praise(hand, services, isAiming),
    };
  },
});
