/*
 * Builds the markup of twenty-four small pictures, grouped in six month entries that each pair a
 * colour with four drawing functions. Loading the module draws nothing: a caller picks a function
 * and passes its drawing context d, which part, ball and egg need for their gradients. Each
 * function returns one string, joined from the pieces that the toy helpers return. Later pieces
 * cover earlier ones, so the order of the terms is the stacking order: the moon has to come before
 * the owl, and the owl's white discs before its pupils. The pictures share no state, only the
 * helpers and one white.
 */
import { toy } from "./toy.mjs";

/**
 * The helpers can be taken out of toy because they are arrow functions that never use this. The
 * rim of part, ball, egg and rod lies 1.6 outside the given shape, so a ball of radius 9.5 reaches
 * 11.1 from its centre and needs that much room near the edge. mark adds no rim: without a width
 * it fills the path, and with one it only strokes it. A tiny line such as M19 19V19.1 with width 7
 * therefore becomes a dot about 7 across, because line ends are round.
 */
const { part, ball, egg, rod, mark, shine, eyes } = toy;
/**
 * A white with a little blue in it. part and ball shade it into a sheen with a darker rim, while
 * mark lays it on flat, as for the dots of the toadstool. It is slightly below full brightness,
 * which is why the mask of the candy cane has its own pure white.
 */
const white = "#f4f7ff";

/** Four pictures for each month from July to December, with a size of 60 × 60. */
export const secondHalf = [
  {
    color: "#f59a14",
    things: [
      // An ice cream.
      (d) =>
        part(d, "M18 30H42L30 56Z", "#e8a04e") +
        mark("M22 31L34 47M30 31L38 41M38 31L26 47M30 31L22 41", "#b86a22", 1.8) +
        ball(d, 22, 24, 9.5, "#ff8fb5") +
        ball(d, 38, 24, 9.5, "#8ee0c8") +
        ball(d, 30, 14, 9.5, "#fff2c4") +
        shine(26.5, 10, 2.8, 1.6),
      // A slice of melon.
      (d) =>
        part(d, "M5 24Q12 50 30 50Q48 50 55 24Z", "#2fa344") +
        mark("M10 24Q16 44.5 30 44.5Q44 44.5 50 24Z", "#d8f5b8") +
        mark("M13 24Q18 41 30 41Q42 41 47 24Z", "#ff4d5e") +
        mark("M22 30V31.5M30 33V34.5M38 30V31.5", "#4a1420", 3.2),
      // The sun.
      (d) =>
        Array.from(
          { length: 10 },
          (_, index) =>
            `<g transform="rotate(${index * 36} 30 30)">${part(d, "M24 14L30 1L36 14Z", "#ff5a2a")}</g>`,
        ).join("") +
        ball(d, 30, 30, 17, "#ffd02e") +
        mark("M14 24H46V28Q45 36 37.5 35Q32 34 31 28.5H29Q28 34 22.5 35Q15 36 14 28Z", "#2a1c5c") +
        mark("M18 27.5L21 31M34 27.5L37 31", "#9fb4ff", 2) +
        mark("M23 39.5Q30 45 37 39.5", "#9a4a08", 2.6),
      // A palm on its island.
      (d) =>
        part(d, "M6 52Q14 40 30 41Q46 40 54 52Z", "#ffdf8a") +
        rod("M31 43Q29 30 33 18", "#a5673a", 5) +
        part(d, "M33 18Q20 4 8 15Q20 14 33 18Z", "#3fc24c") +
        part(d, "M33 18Q44 2 55 13Q44 13 33 18Z", "#3fc24c") +
        part(d, "M33 18Q17 17 12 31Q22 23 33 18Z", "#2fae44") +
        part(d, "M33 18Q49 17 54 30Q44 22 33 18Z", "#2fae44") +
        ball(d, 30, 22, 3.4, "#8a5530") +
        ball(d, 37, 22.5, 3.4, "#8a5530"),
    ],
  },
  {
    color: "#f0643c",
    things: [
      // A compass.
      (d) =>
        ball(d, 30, 8, 4, "#ffc531") +
        ball(d, 30, 32, 21, "#ffc531") +
        ball(d, 30, 32, 15, white) +
        part(d, "M30 20L34 32H26Z", "#f5333f") +
        part(d, "M30 44L34 32H26Z", "#4a7ae0") +
        shine(19, 20, 4, 2),
      // A suitcase.
      (d) =>
        rod("M22 18V11H38V18", "#8a4a22", 4) +
        part(d, "M8 18H52V50H8Z", "#3c9dff") +
        mark("M17 18V50M43 18V50", "#ffcf5c", 4.6) +
        part(d, "M26 28H34V36H26Z", "#ffcf5c") +
        shine(12.5, 24, 1.6, 3.4, 0),
      // A balloon.
      (d) =>
        mark("M19 33L25 46M41 33L35 46M30 36V46", "#7a4a22", 1.8) +
        egg(d, 30, 21, 18, 17, "#ff4d6d") +
        mark("M24 5Q14 21 24 37.5Q30 39 36 37.5Q46 21 36 5Q30 3 24 5Z", "#fff0c4") +
        mark("M29 4Q25 21 29 38H31Q35 21 31 4Z", "#ff4d6d") +
        part(d, "M23.5 46H36.5L35 55H25Z", "#c98544") +
        shine(17, 14, 2.2, 4, 20),
      // A rocket.
      (d) =>
        part(d, "M25 46Q30 61 35 46Z", "#ffb81f") +
        part(d, "M20 30L10 42V49L21 44ZM40 30L50 42V49L39 44Z", "#f5333f") +
        part(d, "M30 3Q45 18 40 46H20Q15 18 30 3Z", white) +
        part(d, "M30 3Q37 10 39.5 17H20.5Q23 10 30 3Z", "#f5333f") +
        ball(d, 30, 28, 6, "#3cb8ff") +
        shine(28, 26, 2, 1.2),
    ],
  },
  {
    color: "#b8622a",
    things: [
      // An apple.
      (d) =>
        part(d, "M30 18Q18 10 11 20Q6 32 15 46Q22 55 30 51Q38 55 45 46Q54 32 49 20Q42 10 30 18Z", "#f5333f") +
        rod("M30 18Q29 11 33 6", "#7a4a22", 2.6) +
        part(d, "M33 12Q40 3 48 8Q43 16 33 12Z", "#5fd03f") +
        shine(18, 25, 3, 5.4, 18),
      // A pear.
      (d) =>
        part(d, "M30 9Q39 9 39 20Q39 26 45 33Q51 53 30 53Q9 53 15 33Q21 26 21 20Q21 9 30 9Z", "#b9d938") +
        rod("M30 10Q30 5 34 3", "#7a4a22", 2.6) +
        part(d, "M33 9Q40 2 47 7Q42 14 33 9Z", "#3fae3d") +
        shine(21, 36, 2.8, 5.4, 18),
      // Grapes.
      (d) =>
        rod("M30 16V6", "#7a4a22", 3) +
        part(d, "M31 11Q40 0 51 9Q46 19 31 11Z", "#5fd03f") +
        [
          [17, 21],
          [30, 20],
          [43, 21],
          [23.5, 31],
          [36.5, 31],
          [30, 41],
          [30, 51],
        ]
          .map(([x, y]) => ball(d, x, y, 7, "#8e46e0") + shine(x - 2.4, y - 2.6, 1.8, 1.1))
          .join(""),
      // A pot of honey.
      (d) =>
        rod("M33 22L43 9", "#b5703a", 3.4) +
        `<g transform="rotate(38 46 6)">${egg(d, 46, 7, 5.5, 7.5, "#ffb81f")}${mark("M41.5 4H50.5M41 8H51M42 12H50", "#b86a0a", 1.8)}</g>` +
        part(d, "M11 26H45Q53 38 46 51Q44 56 38 56H18Q12 56 10 51Q3 38 11 26Z", "#fff0d4") +
        part(
          d,
          "M6 24Q6 18 12 18H44Q50 18 50 24Q50 30 45 30Q43 30 43 34Q40 38 37 34Q37 30 34 30Q31 30 31 33Q28 36.5 25 33Q25 30 22 30Q19 30 19 35Q15.5 40 12 35Q12 30 10 30Q6 29 6 24Z",
          "#ffb81f",
        ) +
        shine(15, 22, 4, 1.6, 0) +
        part(d, "M28 42L33 45V50.5L28 53.5L23 50.5V45Z", "#ffc52e"),
    ],
  },
  {
    color: "#6a3ad0",
    things: [
      // A sweet.
      (d) =>
        part(d, "M17 30L4 20Q9 30 4 40ZM43 30L56 20Q51 30 56 40Z", "#ff9a2e") +
        ball(d, 30, 30, 15, "#ff4d9a") +
        mark("M22 19Q31 30 22 41M32 15.5Q41 30 32 44.5", white, 3.6) +
        shine(23, 22, 3.4, 2),
      // A lantern cut from a pumpkin.
      (d) =>
        rod("M30 15Q29 8 35 6", "#3fae3d", 4.2) +
        egg(d, 16, 34, 11, 16, "#ff8a1f") +
        egg(d, 44, 34, 11, 16, "#ff8a1f") +
        egg(d, 30, 34, 14, 18, "#ff9a2e") +
        mark("M17 30L23 24L28 31ZM43 30L37 24L32 31Z", "#ffe95a") +
        mark("M15 38Q22 41 25 38L28 42L32 38L36 42Q40 41 45 38Q42 50 30 50Q18 50 15 38Z", "#ffe95a"),
      // A ghost.
      (d) =>
        part(d, "M12 52V28Q13 7 30 7Q47 7 48 28V52L42 46L36 53L30 46L24 53L18 46Z", "#eef0ff") +
        eyes(30, 25, 6.5, 3.4) +
        egg(d, 30, 36, 3.4, 4.4, "#5a3c8a") +
        mark("M18.5 32V32.1M41.5 32V32.1", "#ffb0cc", 5) +
        shine(20, 15, 3, 5, 35),
      // An owl before the moon.
      (d) =>
        ball(d, 33, 25, 21, "#ffe27a") +
        part(d, "M12 52Q5 26 17 15L19 8L25 13H33L39 8L41 15Q50 30 44 52Z", "#9a6238") +
        mark("M20 34Q28 31 37 34Q39 46 28.5 51Q18 46 20 34Z", "#f5d3a0") +
        ball(d, 22, 23, 6.5, white) +
        ball(d, 35, 23, 6.5, white) +
        eyes(28.5, 23, 6, 3) +
        part(d, "M26 28H31L28.5 33Z", "#ffa41f"),
    ],
  },
  {
    color: "#3f8f4a",
    things: [
      // An acorn.
      (d) =>
        part(d, "M15 25H45Q46 44 30 55Q14 44 15 25Z", "#e09a48") +
        part(d, "M10 25Q11 11 30 11Q49 11 50 25Q30 31 10 25Z", "#8a5530") +
        mark("M17 20L25 26M26 15L35 25M36 14L43 22", "#c08a58", 2.2) +
        rod("M30 11Q29 6 33 4", "#8a5530", 3) +
        shine(21, 34, 2, 4.4, 10),
      // A leaf.
      (d) =>
        part(
          d,
          "M30 5L36 16L45 12L43 24L54 26L46 34L49 41L35 41L30 48L25 41L11 41L14 34L6 26L17 24L15 12L24 16Z",
          "#ff7a2a",
        ) + mark("M30 14V55M30 36L42 26M30 36L18 26M30 27L37 20M30 27L23 20", "#b23c08", 2.4),
      // A toadstool.
      (d) =>
        part(d, "M21 32H39Q37 44 41 54H19Q23 44 21 32Z", "#fff0d4") +
        part(d, "M5 33Q6 8 30 8Q54 8 55 33Q30 39 5 33Z", "#f5333f") +
        mark("M19 19V19.1M37 16V16.1M30 27V27.1M46 26V26.1M13 29V29.1", white, 7) +
        shine(17, 12.5, 4, 2),
      // A fox.
      (d) =>
        part(d, "M9 6L24 16H36L51 6L52 30Q45 46 30 53Q15 46 8 30Z", "#ff8a2a") +
        mark("M9 30Q20 31 26 41L30 53Q15 46 9 30ZM51 30Q40 31 34 41L30 53Q45 46 51 30Z", white) +
        mark("M13 12L20 18L13.5 22ZM47 12L40 18L46.5 22Z", "#8a3a10") +
        eyes(30, 29, 9.5, 2.8) +
        egg(d, 30, 47, 3.6, 2.8, "#35243c"),
    ],
  },
  {
    color: "#d0283c",
    things: [
      // A bauble.
      (d) =>
        part(d, "M25 11H35V18H25Z", "#ffcf5c") +
        mark("M30 11V5", "#ffcf5c", 2.2) +
        ball(d, 30, 35, 18.5, "#2fae5c") +
        mark("M12.5 31Q30 37 47.5 31M12.5 40Q30 46 47.5 40", "#ffe27a", 3) +
        shine(21, 25, 4, 2.4),
      // A candy cane.
      (d) => {
        // The centre line of the cane: up the stem at x = 24, over the bend and down to the end of
        // the hook. The mask and the rod both use it, so a change of the shape here moves the body
        // and the limits of the stripes together.
        const cane = "M24 55V20Q24 9 35 9Q46 9 46 20V24";
        // The mask repeats the cane's stroke with the same width as the rod below, 10, so stripes
        // show on the body and leave its 1.6 rim clear. Change both widths together, or stripes
        // will spill over the rim or stop short of it. SVG masks go by brightness unless told
        // otherwise, and pure white lets the stripes through at full strength.
        const sugar = d.mask(mark(cane, "#ffffff", 10));
        // Four slanted lines for the stem, each 9.2 above the last, then four that fan out around
        // the bend. The stem's body covers x from 19 to 29, while its stripes run from 17 to 31,
        // so that their round ends fall outside the mask and the visible cuts are straight.
        const stripes =
          "M17 54L31 48M17 44.8L31 38.8M17 35.6L31 29.6M17 26.4L31 20.4M16 11L33 16M27 1L36 16M44 1L39 18M55 13L38 23";
        // The stripes must follow the rod, which would hide them otherwise. The mask sits on a
        // group because mark accepts no further attributes. Both leaves meet at (24, 42) on the
        // stem, and the ball comes last to cover that joint.
        return (
          rod(cane, white, 10) +
          `<g mask="${sugar}">${mark(stripes, "#f0243c", 4.6)}</g>` +
          part(d, "M24 42Q13 33 11 42Q13 51 24 42ZM24 42Q35 33 37 42Q35 51 24 42Z", "#3cc25a") +
          ball(d, 24, 42, 3.4, "#ffd23a")
        );
      },
      // A present.
      (d) =>
        part(d, "M10 28H50V54H10Z", "#3c9dff") +
        part(d, "M7 19H53V29H7Z", "#5cb4ff") +
        part(d, "M26 19H34V54H26Z", "#ffcb2e") +
        part(d, "M30 19Q12 19 15 9Q21 3 30 19ZM30 19Q48 19 45 9Q39 3 30 19Z", "#ffcb2e"),
      // A tree with its star.
      (d) =>
        part(d, "M26 46H34V55H26Z", "#8a5530") +
        part(d, "M30 27L51 48H9Z", "#1f9a48") +
        part(d, "M30 17L46 36H14Z", "#2bb056") +
        part(d, "M30 8L41 24H19Z", "#3cc268") +
        mark("M21 43V43.1M38 44V44.1", "#ff5a5f", 5) +
        mark("M27 31V31.1M30 47V47.1", "#ffd23a", 5) +
        mark("M36 32V32.1", "#5cc8ff", 5) +
        part(d, "M30 2L32.2 7L37.5 7.5L33.5 11L34.7 16L30 13.2L25.3 16L26.5 11L22.5 7.5L27.8 7Z", "#ffd23a"),
    ],
  },
];
