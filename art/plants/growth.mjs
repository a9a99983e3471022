import { sprout } from "./parts.mjs";

/**
 * How plants grow, from the soil at 0, 0 up to about 205 high. Each habit gives a drawing for every stage: 0 has just
 * come out of the soil, 1 is young, 2 is about to bloom, 3 is in bloom.
 */

export const GREEN = "#43b13c";
export const BLOOM = 3;

/** A habit that begins, as most do, with two leaves. */
export const fromSprout =
  (draw, color = GREEN) =>
  (d, stage) =>
    stage === 0 ? sprout(color) : draw(d, stage);
