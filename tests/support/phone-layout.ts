import { measureLayout } from "../../src/puzzle/canvas/game-layout";

/** A classic game on a phone of 390 × 844 with a notch, a home bar and a banner. */
export const phoneLayout = measureLayout(
  { width: 390, height: 844 },
  { insets: { top: 24, bottom: 109 }, hasPropRow: true },
);
