/*
 * Builds the list of shop and sign-in pictures. An entry has a file path, a size and a `draw`
 * function, and its markup arises only when `draw` is called with a drawing context `d`. Shapes
 * are strings joined in painting order, so whatever comes later covers what came before. The coin
 * piles share one builder of 52 by 52, while the purse and the bulb have shapes of their own.
 */
import { icons } from "../icons.mjs";
import { tone } from "../kit/colors.mjs";
import { path, roundLine } from "../kit/drawing.mjs";
import { bar, disc, slab } from "../kit/glyph.mjs";
import { metals } from "../kit/medals.mjs";
import { coin, shifted, sparkle, star } from "../kit/things.mjs";
import { token } from "./helpers.mjs";

const shop = (name) => `assets/images/purchase/${name}.webp`;
const signIn = (name) => `assets/images/signin/${name}.webp`;

/** A glass bulb with its screw thread. */
export const bulb = [
  disc(12, 9.4, 7),
  ...slab(
    [
      [8, 13],
      [16, 13],
      [14.6, 17],
      [9.4, 17],
    ],
    1,
  ),
  bar(9.8, 19.4, 14.2, 19.4, 2.2),
  bar(11, 22.2, 13, 22.2, 1.8),
];

/** Overlapping coins, from back to front: [x, y, radius]. */
const pile = (file, coins, glints = []) => ({
  file,
  size: [52, 52],
  // All glints come after all coins, so no coin can hide a sparkle. Without glints the second join
  // gives an empty string and only the coins remain.
  draw: (d) =>
    coins.map(([x, y, radius]) => coin(d, x, y, radius)).join("") +
    glints.map(([x, y, radius]) => sparkle(x, y, radius)).join(""),
});

/** A purse that is too full to close. */
export function purse(d) {
  const color = "#a23ff0";
  const body = "M17 33C8 40 5 51 9 58C12 64 19 66 33 66C47 66 54 64 57 58C61 51 58 40 49 33Z";
  // Coins painted before the body sink behind it: the two small ones reach down to y 37, past its
  // top edge at 33. The body's stroke of 3 reaches 1.5 beyond the outline, and the second fill
  // leaves that much as a rim. The dark bar spans y 30 to 38 and the gold one 30.9 to 35.9, so
  // more of the dark shows below.
  return (
    coin(d, 22, 22, 11) +
    coin(d, 45, 21, 11) +
    coin(d, 33.5, 16, 13) +
    coin(d, 27, 28, 9) +
    coin(d, 40, 28, 9) +
    path(body, {
      fill: tone(color, -0.3),
      stroke: tone(color, -0.3),
      "stroke-width": 3,
      "stroke-linejoin": "round",
    }) +
    path(body, {
      fill: d.linear([
        [0, tone(color, 0.1)],
        [0.5, color],
        [1, tone(color, -0.12)],
      ]),
    }) +
    path("M14 42C12 46 11 50 12 54", roundLine("#ffffff", 2.6, { opacity: 0.75 })) +
    path("M16 34H50", { stroke: metals.gold.dark, "stroke-width": 8, "stroke-linecap": "round" }) +
    path("M16 33.4H50", { stroke: metals.gold.full, "stroke-width": 5, "stroke-linecap": "round" }) +
    star(d, 33, 50, 10) +
    coin(d, 56, 59, 7.5) +
    sparkle(57, 12, 5) +
    sparkle(9, 16, 3.6)
  );
}

export const shopPictures = [
  { file: shop("ic_coin_purchase_hint"), size: [94, 94], density: 2, draw: (d) => token(d, bulb, "#1e9be8") },
  pile(shop("ic_coin_purchase_1"), [[26, 27, 18]], [[42, 12, 5]]),
  pile(
    signIn("coins_20"),
    [
      [18, 20, 14],
      [33, 32, 14.5],
    ],
    [[40, 11, 4.5]],
  ),
  pile(
    shop("ic_coin_purchase_2"),
    [
      [26, 18, 12.5],
      [15.5, 33, 12.5],
      [35.5, 34, 12.5],
    ],
    [[43, 12, 4.5]],
  ),
  pile(
    signIn("coins_40"),
    [
      [26, 13.5, 11.5],
      [13, 25, 11.5],
      [39, 25, 11.5],
      [26, 36.5, 12],
    ],
    [[43, 9, 4.5]],
  ),
  pile(
    shop("ic_coin_purchase_3"),
    [
      [17, 17, 9.5],
      [34, 16, 9.5],
      [25.5, 25, 10.5],
      [11, 36, 10.5],
      [40.5, 36, 10.5],
      [26, 39, 10.5],
    ],
    [[45, 9, 4.5]],
  ),
  pile(
    signIn("coins_100"),
    [
      [26, 9, 8],
      [19.5, 18.5, 8],
      [32.5, 18.5, 8],
      [13.5, 29, 8],
      [38.5, 29, 8],
      [26, 29, 8],
      [8.5, 40, 8],
      [43.5, 40, 8],
      [20, 40.5, 8],
      [32, 40.5, 8],
    ],
    [
      [43, 10, 5],
      [9, 14, 3.6],
    ],
  ),
  { file: shop("ic_coin_purchase_4"), size: [66, 70], draw: purse },
  {
    file: shop("ic_rotate_purchase"),
    size: [52, 52],
    // The copies are painted in list order, so the last one lies on top where they overlap.
    draw: (d) =>
      [
        [15, 3],
        [1, 21],
        [25, 22],
      ]
        .map(([x, y]) => shifted(token(d, icons.rotate[1], "#8b45f2"), x, y, 0.28))
        .join(""),
  },
];
