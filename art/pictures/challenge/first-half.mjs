/*
 * Holds the motifs for the first six months as data: a background colour and four functions for
 * each month. A function receives the drawing and returns SVG markup, joined from back to front,
 * so later parts cover earlier ones. Nothing is drawn while the list is being built; the functions
 * run when a picture asks for its motif. The order matters in both lists, because a month's
 * position and a thing's position become the numbers in the file name, and the thing's position
 * also decides how precious its rim is.
 */
import { toy } from "./toy.mjs";

/**
 * Taken out of toy once, so that the motifs stay short. The solid shapes, part, ball and egg, need
 * the drawing as their first argument, while rod, mark, shine and eyes work without it. Colours
 * come after the geometry, and for rod and mark a width may follow. One path can hold several
 * pieces, as with the penguin's two feet, which then share a colour. Strokes only 0.1 long, such
 * as M30 41V41.1, serve as dots: their width, 3.2 for the snowman's buttons, sets the size.
 */
const { part, ball, egg, rod, mark, shine, eyes } = toy;
/**
 * A white with a touch of blue, shared by snow, eggshell, petals, sails and clouds. A change here
 * recolours them all, and also the lighter marks on the mitten, the butterfly and the fish.
 */
const white = "#f4f7ff";

/** Four pictures for each month from January to June, with a size of 60 × 60. */
export const firstHalf = [
  {
    color: "#2f8df5",
    things: [
      // A snowflake.
      (d) =>
        [0, 60, 120]
          .map((turn) => {
            // One arm is a full line through the centre with a chevron at both ends, so three
            // turns give six points; a turn of 180 would only repeat the first. Both ends must
            // match around y = 30: the chevrons' tips at 18.5 and 41.5 are each 11.5 away from it.
            // If they differed, the flake would look uneven.
            const arm = "M30 7V53M23.5 12.5L30 18.5L36.5 12.5M23.5 47.5L30 41.5L36.5 47.5";
            // Turns the arm about (30, 30), the middle of the 60 × 60 field; without that point,
            // SVG would turn it about the top left corner and swing it out of place. The pieces
            // are joined with an empty string, because an array turned into text would put commas
            // between them. The ball is added after the join, so it covers the crossing of the
            // three lines.
            return `<g transform="rotate(${turn} 30 30)">${rod(arm, white, 3)}</g>`;
          })
          .join("") + ball(d, 30, 30, 4.2, "#bfe4ff"),
      // A mitten.
      (d) =>
        part(d, "M19 42V31Q12 32 10 25Q9 18 15 18Q19 18 20.5 23Q19.5 9 32 8.5Q45 9 44.5 24V42Z", "#f0364f") +
        part(d, "M16.5 41H47V51Q47 53 45 53H18.5Q16.5 53 16.5 51Z", white) +
        mark("M32 19V31M26.8 22L37.2 28M37.2 22L26.8 28", white, 2.2) +
        shine(27, 14.5),
      // A snowman.
      (d) =>
        ball(d, 30, 41, 14, white) +
        ball(d, 30, 22.5, 10, white) +
        part(d, "M21 16H39V12.5H36V4.5H24V12.5H21Z", "#3a2a6a") +
        mark("M24 11.5H36", "#f0364f", 3) +
        part(d, "M22 30Q30 35 38 30L39 34Q30 39 21 34Z", "#f0364f") +
        part(d, "M30 22.5L40 25L30 26.5Z", "#ff8a1f") +
        eyes(29, 20, 4, 1.5) +
        mark("M30 41V41.1M30 47V47.1", "#2a1440", 3.2),
      // A penguin.
      (d) =>
        part(d, "M13 33Q6 39 9 46Q15 43 17 37Z", "#22407c") +
        part(d, "M47 33Q54 39 51 46Q45 43 43 37Z", "#22407c") +
        egg(d, 30, 31, 17, 22, "#2a4f96") +
        egg(d, 30, 36, 11.5, 15.5, white) +
        mark("M19 22Q24 15 30 22Q36 15 41 22Q42 31 30 32Q18 31 19 22Z", white) +
        eyes(30, 22, 5.5, 2.2) +
        part(d, "M26 26.5H34L30 31.5Z", "#ffa41f") +
        part(d, "M20 52H28V55H18ZM40 52H32V55H42Z", "#ffa41f"),
    ],
  },
  {
    color: "#f0447c",
    things: [
      // A heart.
      (d) =>
        part(d, "M30 51Q7 35 9 21Q11 9 21 10Q28 11 30 18Q32 11 39 10Q49 9 51 21Q53 35 30 51Z", "#ff2f57") +
        shine(19, 18, 5, 2.8),
      // A rose.
      (d) =>
        rod("M30 34Q31 46 28 55", "#2f9c3d", 3.6) +
        part(d, "M29 50Q34 39 47 41Q43 53 29 50ZM30 47Q25 37 13 39Q16 50 30 47Z", "#4fd05a") +
        part(d, "M11 14Q15 4 30 4Q45 4 49 14L30 24Z", "#d30f42") +
        part(d, "M17 15Q17 3 30 3Q43 3 43 15Q43 27 30 29Q17 27 17 15Z", "#ff5a7c") +
        mark("M38 13Q37 7.5 30 7.5Q22.5 8 22.5 14Q24 20.5 31 20Q35.5 18 33 14Q30 12 28 14", "#b00c38", 2.4) +
        part(d, "M10 12Q8 35 30 37Q36 33 33 28Q17 27 10 12Z", "#ff3d64") +
        part(d, "M50 12Q52 35 30 37Q26 33 29 29Q43 27 50 12Z", "#ff3d64") +
        shine(15, 24, 1.6, 4, -25),
      // A letter.
      (d) =>
        part(d, "M8 16H52V46H8Z", "#fff3e2") +
        mark("M8 16L30 34L52 16", "#dcae8a", 2.6) +
        mark("M8 46L24 30M52 46L36 30", "#ecccb0", 2) +
        part(d, "M30 42Q19 34 20.5 28Q23 23 28 26.5L30 29L32 26.5Q37 23 39.5 28Q41 34 30 42Z", "#ff2f57"),
      // A ring.
      (d) =>
        ball(d, 30, 38, 16, "#ffc531") +
        ball(d, 30, 38, 9.5, "#f0447c") +
        part(d, "M20 9H40L46 16L30 31L14 16Z", "#9fe8ff") +
        mark("M14 16H46M24 16L30 30L36 16L30 9Z", "#e8fbff", 1.8),
    ],
  },
  {
    color: "#36b35a",
    things: [
      // A seedling.
      (d) =>
        rod("M30 38V22", "#3fae3d", 3.6) +
        part(d, "M30 24Q14 25 12 10Q28 9 30 24Z", "#7be04a") +
        part(d, "M30 22Q44 22 47 8Q32 8 30 22Z", "#5fd03f") +
        part(d, "M15 36H45V42H42L39.5 54H20.5L18 42H15Z", "#e2743a") +
        shine(22, 39, 3.6, 1.4, 0),
      // A tulip.
      (d) =>
        rod("M30 30V54", "#3fae3d", 3.6) +
        part(d, "M29 50Q16 47 15 34Q27 37 29 50ZM31 50Q44 47 45 34Q33 37 31 50Z", "#5fd03f") +
        part(d, "M17 10Q23 12 25 16L30 7L35 16Q37 12 43 10Q46 32 30 33Q14 32 17 10Z", "#ff5f9e") +
        shine(23, 19, 2.6, 4, 10),
      // A chick in its egg.
      (d) =>
        ball(d, 30, 25, 14.5, "#ffd83d") +
        eyes(30, 23, 6, 2.2) +
        part(d, "M26.5 27H33.5L30 32Z", "#ff8a1f") +
        mark("M30 11Q28 6 32 5M31 11Q34 6 36 8", "#ffb81f", 2.4) +
        part(d, "M11 33L17 38L23.5 32L30 38L36.5 32L43 38L49 33Q49 54 30 54Q11 54 11 33Z", white) +
        shine(19, 44, 3, 5, 20),
      // A butterfly.
      (d) =>
        part(d, "M29 27Q18 5 7 13Q3 28 28 32Z", "#ff8a2f") +
        part(d, "M31 27Q42 5 53 13Q57 28 32 32Z", "#ff8a2f") +
        part(d, "M28 32Q11 33 14 46Q22 54 29 35Z", "#ffc531") +
        part(d, "M32 32Q49 33 46 46Q38 54 31 35Z", "#ffc531") +
        mark("M14 19V19.1M46 19V19.1M20 43V43.1M40 43V43.1", white, 5) +
        egg(d, 30, 32, 2.6, 13, "#5a3172") +
        mark("M29 19Q26 10 21 9M31 19Q34 10 39 9", "#5a3172", 2.2),
    ],
  },
  {
    color: "#22a7c9",
    things: [
      // A drop.
      (d) =>
        part(d, "M30 4Q50 28 48 39Q45 54 30 54.5Q15 54 12 39Q10 28 30 4Z", "#bdf3ff") +
        mark("M15 43Q20 50 30 50Q40 50 45 43Q42 52.5 30 52.5Q18 52.5 15 43Z", "#6fd3fb") +
        eyes(30, 34, 7, 3.2) +
        mark("M25.5 40Q30 44.5 34.5 40", "#1c5f8f", 2.4) +
        shine(23, 22, 2.6, 6, 28),
      // An umbrella.
      (d) =>
        rod("M30 10V46Q30 53 36 53Q41 53 41 47", "#8a5530", 3) +
        part(d, "M6 31Q8 9 30 8Q52 9 54 31Q48 25 42 31Q36 25 30 31Q24 25 18 31Q12 25 6 31Z", "#ffcb2e") +
        mark("M30 9Q18 16 18 30M30 9Q42 16 42 30", "#f0931a", 2) +
        shine(17, 17, 4.4, 2.4),
      // A snail.
      (d) =>
        rod("M13 27L8 14M18 27L22 14", "#ffcf96", 3) +
        part(d, "M7 33Q7 23 15 23Q23 23 23 33L26 43H50Q57 45 57 53H18Q7 52 7 42Z", "#ffcf96") +
        ball(d, 38, 30, 17, "#9a5cf5") +
        mark(
          "M38 30Q34 26.5 38 23.5Q46 24 45 32Q41 41 31.5 36.5Q26 27 33 19.5Q41 15 48.5 21",
          "#e6d2ff",
          3.4,
        ) +
        ball(d, 7.5, 12, 4.2, white) +
        ball(d, 22, 12, 4.2, white) +
        mark("M8 12.5V12.6M22.5 12.5V12.6", "#2a1440", 4.4) +
        mark("M10.5 35Q14 38.5 17.5 35.5", "#a8602a", 2.2),
      // A rainbow.
      (d) =>
        ["#ff4d4d", "#ffc531", "#4fd35a", "#3c9dff"]
          .map((color, index) => {
            // The bands shrink from the outside in, with radii of 23, 18.4, 13.8 and 9.2. The step
            // of 4.6 is a little less than the stroke's width of 4.8, so neighbours overlap by 0.2
            // and no background shows between them. A fifth colour would still fit, with a radius
            // of 4.6; a sixth would have none left.
            const radius = 23 - 4.6 * index;
            // The ends are two radii apart, which makes the arc exactly half a circle: the red
            // band runs from (7, 42) to (53, 42) and peaks at y = 19. The last flag, 1, leads it
            // over the top; with 0 it would hang below like a bowl. The cut ends at y = 42 lie
            // behind the two clouds, which therefore have to be drawn after the bands.
            return mark(`M${30 - radius} 42A${radius} ${radius} 0 0 1 ${30 + radius} 42`, color, 4.8);
          })
          .join("") +
        part(d, "M4 48Q2 39 10 39Q13 33 19 37Q26 37 25 48Z", white) +
        part(d, "M35 48Q33 39 41 39Q44 33 50 37Q57 37 56 48Z", white),
    ],
  },
  {
    color: "#7cb52a",
    things: [
      // A ladybird.
      (d) =>
        ball(d, 30, 17, 8.5, "#35304d") +
        mark("M25 10Q21 5 18 6M35 10Q39 5 42 6", "#35304d", 2.4) +
        ball(d, 30, 34, 17.5, "#f5333f") +
        mark("M30 17V51", "#35304d", 2.8) +
        mark("M21 28V28.1M39 28V28.1M20 40V40.1M40 40V40.1", "#35304d", 7) +
        eyes(30, 15, 3.6, 2) +
        shine(19, 23, 3.6, 2),
      // A daisy.
      (d) =>
        Array.from(
          { length: 8 },
          (_, index) => `<g transform="rotate(${index * 45} 30 30)">${egg(d, 30, 14, 6, 9.5, white)}</g>`,
        ).join("") +
        ball(d, 30, 30, 9, "#ffc52e") +
        shine(27, 26.5, 2.8, 1.6),
      // A bee.
      (d) =>
        egg(d, 24, 16, 8, 11, "#d6f0ff") +
        egg(d, 38, 15, 8, 11, "#d6f0ff") +
        egg(d, 31, 35, 20, 14.5, "#ffcb2e") +
        mark("M31 21.5Q36 35 31 48.5M41 23.5Q46 35 41 46.5", "#4a3020", 5) +
        eyes(18, 33, 3.4, 2) +
        mark("M15.5 39Q18 41.5 21 39", "#4a3020", 1.8),
      // A hedgehog with an apple.
      (d) =>
        part(
          d,
          "M6 42L10 34L8 27L17 25L18 17L26 19L31 12L37 19L45 17L46 25L54 28L51 36L55 43Q50 53 33 52Q16 53 6 42Z",
          "#8a5a3c",
        ) +
        part(d, "M4 43Q10 31 23 34Q30 44 24 51Q12 53 4 43Z", "#ffd9ae") +
        eyes(15.5, 41, 3.6, 1.9) +
        ball(d, 5, 43, 2.2, "#3a2a3a") +
        ball(d, 36, 12, 7.5, "#f5333f") +
        mark("M36 5Q37 2 40 2", "#5a3a20", 2),
    ],
  },
  {
    color: "#1f7fe8",
    things: [
      // A shell.
      (d) =>
        part(d, "M24 48H36L38 53H22Z", "#ff9fb4") +
        part(d, "M30 49L9 34Q6 22 14 15Q22 7 30 9Q38 7 46 15Q54 22 51 34Z", "#ffb4c4") +
        mark("M30 47V12M28 47L17 17M32 47L43 17M26 47L10 29M34 47L50 29", "#f0708c", 2.2) +
        shine(18, 18, 4, 2.2),
      // A starfish.
      (d) =>
        part(
          d,
          "M30 7Q34 8 36 20Q48 19 52 24Q51 29 41 33Q46 45 43 50Q38 51 30 42Q22 51 17 50Q14 45 19 33Q9 29 8 24Q12 19 24 20Q26 8 30 7Z",
          "#ff9a2e",
        ) +
        eyes(30, 27, 5, 2.2) +
        mark("M26 33Q30 37 34 33", "#a84a08", 2) +
        shine(28.5, 14, 1.6, 3, 8),
      // A fish.
      (d) =>
        part(d, "M41 30L55 18Q52 30 55 42Z", "#ff7a2a") +
        part(d, "M22 17Q30 7 37 17ZM24 43Q30 51 36 43Z", "#ff7a2a") +
        egg(d, 25, 30, 19, 14, "#ffb02e") +
        mark("M24 17Q30 30 24 43M33 18Q39 30 33 42", white, 4) +
        eyes(13, 27, 0, 2.8) +
        shine(16, 20, 3.4, 1.8),
      // A sailing boat.
      (d) =>
        rod("M31 8V42", "#8a5530", 3) +
        part(d, "M34 10Q52 22 51 37H34Z", white) +
        part(d, "M28 14Q14 24 11 37H28Z", "#ff4d5e") +
        part(d, "M7 41H53Q50 54 38 54H20Q10 53 7 41Z", "#b5622e") +
        mark("M12 46.5H48", "#ffd9a0", 2.4),
    ],
  },
];
