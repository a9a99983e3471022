/*
 * Describes score badges and result banners as picture entries, whose draw functions run later
 * with a drawing. A banner takes its upper part as a function, the topping, so that one layout
 * serves stars as well as medals.
 */
import { crown, laurel, medal, metals, ribbon, sunburst } from "../kit/medals.mjs";
import { sparkle, star } from "../kit/things.mjs";

/** Pictures for records, results, and praise that only some modes show. */

const JEWELS = { gold: "#e8274f", silver: "#2f7bff", bronze: "#1fae6a" };

/**
 * The metal's name picks both the shades and the jewel, so it must be a key of both tables.
 */
const badge = (name, metal) => ({
  file: `assets/images/score/best_score_${name}.webp`,
  size: [124, 74],
  density: 2.5,
  quality: 74,
  draw: (d) =>
    laurel(d, 62, 38.5, 27, metals[metal]) +
    medal(d, 62, 43, 23, metals[metal], JEWELS[metal]) +
    (metal === "gold" ? crown(d, 62, 17.5, 24, metals.gold) : star(d, 62, 12, 10, metals[metal].full)) +
    sparkle(16, 14, 6, { fill: "#ffffff" }) +
    sparkle(108, 20, 7.5, { fill: "#ffffff" }) +
    sparkle(99, 7, 3.5, { fill: "#ffffff", opacity: 0.8 }),
});

const banner = (number, color, metal, topping) => ({
  file: `assets/images/game_over/ending_banner_${number}.webp`,
  size: [390, 203],
  density: 2.5,
  quality: 70,
  // The ribbon comes last and overlaps the topping's lower edge.
  draw: (d) =>
    sunburst(d, 195, 92, 90, metals[metal].light) +
    topping(d, metals[metal]) +
    ribbon(d, { x: 195, y: 101.5, width: 306, height: 54, tail: 34, color, trim: metals[metal] }),
});

const stars = (d, metal) =>
  star(d, 147, 54, 17, metal.full) + star(d, 243, 54, 17, metal.full) + star(d, 195, 42, 25, metal.full);
/**
 * Returns a topping with its jewel and top already chosen.
 */
const honour = (jewel, top) => (d, metal) =>
  laurel(d, 195, 58, 44, metal) + medal(d, 195, 56, 29, metal, jewel) + top(d, metal);
/**
 * Gives an empty string, since undefined would end up as text in the markup.
 */
const nothing = () => "";

export const celebrationPictures = [
  badge("total", "gold"),
  badge("month", "silver"),
  badge("week", "bronze"),
  banner(1, "#8b3ff0", "gold", stars),
  banner(3, "#e0702a", "bronze", honour(JEWELS.bronze, nothing)),
  banner(4, "#2f7bff", "silver", honour(JEWELS.silver, nothing)),
  banner(
    5,
    "#e0264e",
    "gold",
    honour(JEWELS.gold, (d, metal) => crown(d, 195, 24, 34, metal)),
  ),
];
