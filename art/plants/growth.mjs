import { sprout } from "./parts.mjs";

/**
 * How plants grow, from the soil at 0, 0 to a height of about 205. Each habit has a drawing for every stage: 0 is a
 * seedling, 1 is a young plant, 2 has buds, and 3 is in bloom.
 */

export const GREEN = "#43b13c";
export const BLOOM = 3;

/** A habit that starts, like most, as a seedling with two leaves. */
export const fromSprout =
  (draw, color = GREEN) =>
  (d, stage) =>
    stage === 0 ? sprout(color) : draw(d, stage);
