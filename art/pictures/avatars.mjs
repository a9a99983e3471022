/*
 * Builds square animal avatars as strings of SVG markup. An animal function takes the drawing,
 * which supplies its gradients, and joins its parts from back to front, so the order of the
 * additions decides what covers what. Shapes such as oval and outline first take their geometry
 * and then wait for their looks, which lets part draw one shape twice, as an edge and as a
 * filling. The table of faces pairs an animal with a background colour, and the last map turns
 * those pairs into picture entries whose file names come from their positions.
 */
import { tone } from "../kit/colors.mjs";
import { box, circle, ellipse, group, path, roundLine } from "../kit/drawing.mjs";

/** The players' avatars: 22 animals, each with its own background. */

const SIDE = 50;
const INK = "#2c1640";
const PINK = "#ff9fb4";
const CREAM = "#fff3dc";

/**
 * Adds a copy flipped about x = 25, since x becomes 50 - x: an ear at 11.5 gets its twin at 38.5.
 * Pass only the left half, because a see-through shape in the middle would be painted twice.
 */
const mirrored = (markup) => markup + group(markup, { transform: `translate(${SIDE} 0) scale(-1 1)` });

/** A rounded part with a dark edge in its own colour, lit from above. */
const part = (d, color, shape) =>
  shape({
    fill: tone(color, -0.3),
    stroke: tone(color, -0.3),
    "stroke-width": 2,
    "stroke-linejoin": "round",
  }) +
  shape({
    fill: d.linear([
      [0, tone(color, 0.1)],
      [0.5, color],
      [1, tone(color, -0.08)],
    ]),
  });

const flat = (color, shape) => shape({ fill: color });
/**
 * The turn is in degrees about the oval's own centre. It is written after the looks, so a
 * transform among the looks would be overridden.
 */
const oval = (cx, cy, rx, ry, turn) => (looks) =>
  ellipse(cx, cy, rx, ry, { ...looks, transform: turn ? `rotate(${turn} ${cx} ${cy})` : undefined });
const outline = (shape) => (looks) => path(shape, looks);
const line = (shape, color = INK, width = 1.5) => path(shape, roundLine(color, width));

/** The parts that most heads share. */
const head = (d, color, [rx, ry] = [17, 14.5]) => part(d, color, oval(25, 30, rx, ry));
/**
 * The glints aren't mirrored: both sit up and to the left of their eye, as from a single light.
 * With the defaults, the eyes are at 18.2 and 31.8 and the glints at 17.5 and 31.1.
 */
const eyes = (x = 18.2, y = 28, size = 1) =>
  mirrored(ellipse(x, y, 2.3 * size, 2.9 * size, { fill: INK })) +
  [x, SIDE - x]
    .map((eye) => circle(eye - 0.7 * size, y - 1.1 * size, 0.9 * size, { fill: "#ffffff" }))
    .join("");
/**
 * Takes y before x, unlike eyes, because the height is what the animals change most.
 */
const cheeks = (y = 33.5, x = 12.6) => mirrored(ellipse(x, y, 2.6, 1.8, { fill: "#ff6f91", opacity: 0.55 }));
/**
 * Two curves leave the middle and end 4 to each side and 1.2 lower, so y is where they meet, just
 * under the nose.
 */
const smile = (y = 34.6) => line(`M25 ${y}q-1.7 2.6 -4 1.2M25 ${y}q1.7 2.6 4 1.2`);
/**
 * A rounded triangle with its flat side up and its tip 2.4 × size below y: from 33 and with size
 * 1.1, the tip is at 35.64. The size must be positive, as minus signs are written in front of the
 * computed numbers.
 */
const nose = (y = 32.6, color = INK, size = 1) =>
  path(
    `M${25 - 2.2 * size} ${y}h${4.4 * size}q-0.4 ${2.4 * size} -${2.2 * size} ${2.4 * size}t-${2.2 * size} -${2.4 * size}Z`,
    {
      fill: color,
      stroke: color,
      "stroke-width": 0.8,
      "stroke-linejoin": "round",
    },
  );

/**
 * The inside is 55 % of the ear and slightly off its centre: a radius of 6 gives 3.3. Call it
 * before head, which then hides the ear's lower edge.
 */
const roundEars = (d, color, inside, [x, y, radius] = [11.5, 17.5, 6]) =>
  mirrored(
    part(d, color, oval(x, y, radius, radius)) +
      flat(inside, oval(x + 0.3, y + 0.6, radius * 0.55, radius * 0.55)),
  );
/**
 * The outline is fixed for the left ear and fits the default head, which has to be drawn
 * afterwards to cover the base.
 */
const pointedEars = (d, color, inside) =>
  mirrored(
    part(d, color, outline("M9.2 24L9.8 8.4Q10.2 6.6 12 7.6L23 17Z")) +
      flat(inside, outline("M12 19L12.4 11.6L18 16.4Z")),
  );

/**
 * The whiskers start near the edge of the head at x = 8 and run out over the background.
 */
const cat = (d) =>
  pointedEars(d, "#ffa23e", PINK) +
  head(d, "#ffa23e") +
  line("M25 17v4.4M20.6 18l0.6 3M29.4 18l-0.6 3", "#d9701a", 2) +
  flat(CREAM, oval(25, 36, 7, 5)) +
  eyes() +
  nose(32.4, "#e8496f", 0.8) +
  smile() +
  mirrored(line("M9 32.5l-5 -1M9 35.5l-5 1", "#fff3dc", 1));

/**
 * The larger nose reaches down to 35.64, so the smile starts at 35.4 instead of its usual 34.6.
 */
const bear = (d) =>
  roundEars(d, "#a5673f", "#e6b283") +
  head(d, "#a5673f") +
  flat("#f0cda0", oval(25, 36, 7.4, 5.6)) +
  eyes() +
  nose(33, INK, 1.1) +
  smile(35.4);

/**
 * Dark eyes would vanish in the dark patches, so white circles with pupils replace the shared
 * eyes. Mirroring also flips the tilt of the patches.
 */
const panda = (d) =>
  roundEars(d, "#3b3350", "#5b5178") +
  head(d, "#fbf8ff") +
  mirrored(flat("#3b3350", oval(17.6, 28.4, 4.4, 5.4, 28))) +
  mirrored(circle(18.6, 28, 2.3, { fill: "#ffffff" })) +
  mirrored(circle(18.8, 28.2, 1.5, { fill: INK })) +
  nose(33) +
  smile(35.2) +
  cheeks(36, 13.4);

/**
 * The pale mask dips to 35.4 in the middle, where the nose is placed.
 */
const fox = (d) =>
  pointedEars(d, "#ff7a35", "#5a2440") +
  head(d, "#ff7a35") +
  flat("#fff6ea", outline("M8.6 31Q17 29 25 35.4Q33 29 41.4 31Q39 44 25 44T8.6 31Z")) +
  eyes(17.6, 28) +
  nose(35, INK, 1) +
  line("M22.6 39.4q2.4 1.6 4.8 0");

/**
 * The ears reach down to about 23, well below the top of the head at 16.5, so that no gap shows.
 * The tooth comes last, over the mouth.
 */
const rabbit = (d) =>
  mirrored(part(d, "#f7efff", oval(18.4, 12, 4.4, 11, -8)) + flat(PINK, oval(18.5, 12.4, 2, 7.6, -8))) +
  head(d, "#f7efff", [15.5, 13.5]) +
  eyes(19, 28.6) +
  cheeks(33.6, 14.2) +
  nose(32.8, "#ff6f91", 0.8) +
  smile(34.6) +
  box(23, 36.9, 4, 3.4, 0.8, { fill: "#ffffff", stroke: "#b9a4d8", "stroke-width": 0.6 });

/**
 * The bumps go behind the head, the eyeballs in front of it. The glints are listed by hand, 0.9 to
 * the left of the pupils at 15.8 and 34.2.
 */
const frog = (d) =>
  mirrored(part(d, "#5ccf4a", oval(15, 18.4, 6.4, 6.4))) +
  head(d, "#5ccf4a", [18.5, 13.5]) +
  mirrored(circle(15, 18, 4.3, { fill: "#ffffff" }) + circle(15.8, 18.2, 2.5, { fill: INK })) +
  [14.9, 33.3].map((x) => circle(x, 17.2, 0.9, { fill: "#ffffff" })).join("") +
  line("M14.6 32q10.4 8.6 20.8 0", "#1f6b2a", 1.9) +
  cheeks(31.4, 11.6) +
  mirrored(circle(23.4, 27, 0.6, { fill: "#1f6b2a" }));

/**
 * An upright oval with its own light spot replaces the shared nose.
 */
const koala = (d) =>
  roundEars(d, "#9fb0c8", "#f3dbe6", [9.6, 21, 8]) +
  head(d, "#9fb0c8", [15.5, 14.5]) +
  eyes(18, 28) +
  part(d, "#4a4560", oval(25, 32.4, 3.4, 4.8)) +
  ellipse(24, 29.6, 1.1, 1.3, { fill: "#ffffff", opacity: 0.6 }) +
  line("M22 39.4q3 1.8 6 0");

/**
 * The mane comes first, so that ears and head leave only its outer rim in view.
 */
const lion = (d) =>
  Array.from({ length: 12 }, (_, index) => {
    // Twelve steps of 30° close the circle; another number of tufts needs another divisor.
    const turn = (index * Math.PI) / 6;
    // Index 0 lies at (40, 29) and index 3 at (25, 43), as y grows downwards. Neighbours are less
    // than 8 apart and over 12 wide, so they overlap without gaps.
    return part(d, "#c9601c", oval(25 + 15 * Math.cos(turn), 29 + 14 * Math.sin(turn), 6.2, 6.2));
  }).join("") +
  roundEars(d, "#ffc04a", "#f08a2c", [14, 18.6, 4.2]) +
  head(d, "#ffc04a", [14.5, 13.2]) +
  flat(CREAM, oval(25, 36, 6.6, 4.6)) +
  eyes(19, 28) +
  nose(32.4, "#8a3a16", 1.1) +
  smile(35);

/**
 * The muzzle follows the stripes and would cover any that reached into it.
 */
const tiger = (d) =>
  roundEars(d, "#ff9a2e", "#fff3dc") +
  head(d, "#ff9a2e") +
  line("M25 16.8v5M20.4 17.6l1 3.6M29.6 17.6l-1 3.6", INK, 2) +
  mirrored(line("M8.8 28l4 0.8M9 33l3.6 -0.4", INK, 2)) +
  flat("#fffaf0", oval(25, 36.4, 7.6, 5.4)) +
  eyes(18.4, 28) +
  nose(33, "#e8496f", 1) +
  smile(35.2);

/**
 * The nostrils must follow the snout, or it would hide them.
 */
const pig = (d) =>
  mirrored(part(d, "#ff9dbb", outline("M10 23.6L8.8 11.6Q9 10 10.8 10.6L21 16.4Z"))) +
  head(d, "#ff9dbb") +
  eyes(17.4, 27) +
  part(d, "#ff7ba3", oval(25, 33.4, 6, 4.4)) +
  mirrored(ellipse(23, 33.4, 1.1, 1.7, { fill: "#a82d5e" })) +
  line("M21.6 40.4q3.4 2 6.8 0", "#a82d5e");

/**
 * The ears sit at the height of the eyes, and the head covers their inner parts.
 */
const monkey = (d) =>
  roundEars(d, "#8a5433", "#f2c496", [8.6, 28, 5.4]) +
  head(d, "#8a5433", [16, 15]) +
  flat(
    "#f6cfa4",
    outline(
      "M25 24Q21 18.6 16 21.6Q11.6 25 14.6 31.4Q13 42.6 25 42.8Q37 42.6 35.4 31.4Q38.4 25 34 21.6Q29 18.6 25 24Z",
    ),
  ) +
  eyes(19.6, 28) +
  mirrored(circle(24, 33, 0.7, { fill: "#6b3a1c" })) +
  line("M18.8 36.4q6.2 5 12.4 0", "#6b3a1c", 1.7);

/**
 * The beak is drawn over the narrow gap between the two pale discs, which end at 24.6 and 25.4.
 */
const owl = (d) =>
  mirrored(part(d, "#7c62c8", outline("M9.6 24L8.4 9.6L21 16Z"))) +
  head(d, "#7c62c8", [17, 15]) +
  mirrored(part(d, "#f4ecff", oval(17.6, 27.4, 7, 7.2))) +
  mirrored(circle(18.4, 27.6, 3.6, { fill: INK })) +
  [17.2, 30.4].map((x) => circle(x, 26.2, 1.3, { fill: "#ffffff" })).join("") +
  part(d, "#ffb52e", outline("M22.4 31.4H27.6L25 36.6Z")) +
  line("M20 40l1.6 1.6L23.2 40L25 41.6L26.8 40L28.4 41.6L30 40", "#d9c9ff", 1.2);

const penguin = (d) =>
  head(d, "#33508f", [17, 16.5]) +
  flat(
    "#ffffff",
    outline(
      "M25 24.6Q20.4 18 15 22Q10.6 26.4 13.4 33.6Q16 44.6 25 44.8Q34 44.6 36.6 33.6Q39.4 26.4 35 22Q29.6 18 25 24.6Z",
    ),
  ) +
  eyes(19, 28.6) +
  part(d, "#ffa726", outline("M20.8 32.6Q25 30 29.2 32.6Q27 37 25 37T20.8 32.6Z")) +
  cheeks(34.4, 15.4);

/**
 * The tuft's root at y = 17 disappears behind the head, whose top is at 15.
 */
const chick = (d) =>
  part(d, "#ffb52e", outline("M25 17Q19.6 13.4 22.4 8.6Q24 10.4 25 7Q27 10 28.4 8.8Q30 13.6 25 17Z")) +
  head(d, "#ffd83d", [16.5, 15]) +
  eyes(18, 28) +
  part(d, "#ff8a1f", outline("M21 32Q25 29 29 32Q27.4 36.6 25 36.6T21 32Z")) +
  cheeks(33.6, 13);

/**
 * Only the right eye lies on the brown patch, so a pale ring sets it off. Its centre, 31.4, is 50
 * - 18.6: move the ring whenever the eyes move.
 */
const cow = (d) =>
  mirrored(part(d, "#ffe1a8", outline("M13 17.4Q7.4 14.6 9.6 7.8Q12.6 12.2 18.4 13.2Z"))) +
  mirrored(part(d, "#fff6ee", oval(7.6, 23.4, 5.4, 3.4, 20))) +
  head(d, "#fffaf5", [15.5, 14.5]) +
  flat("#5a4034", outline("M27.6 15.8Q39 16.6 40.2 27.4Q35.4 34.4 30 31Q25.4 27 27.6 15.8Z")) +
  eyes(18.6, 26.4) +
  circle(31.4, 26.4, 3.4, { fill: "none", stroke: "#fffaf5", "stroke-width": 0.9 }) +
  part(d, "#ffb3c4", oval(25, 37.2, 9.4, 5.8)) +
  mirrored(ellipse(21.6, 36.2, 1.1, 1.5, { fill: "#a84a68" })) +
  line("M22 40.2q3 1.4 6 0", "#a84a68", 1.3);

const mouse = (d) =>
  roundEars(d, "#b9b2cc", "#ffb6c8", [11, 16.4, 8.6]) +
  head(d, "#b9b2cc", [14.5, 13]) +
  eyes(19.4, 28.4) +
  cheeks(33.6, 14.8) +
  circle(25, 33, 1.9, { fill: "#ff5f88" }) +
  smile(35) +
  mirrored(line("M15 35.4l-6 0.6M15.6 37.6l-5 2.2", "#6d6587", 0.9));

/**
 * These ears come after the head, so they hang over it instead of standing behind it.
 */
const dog = (d) =>
  head(d, "#f3c88b") +
  flat("#fff8ec", outline("M25 15.6Q28.4 24 29 30H21Q21.6 24 25 15.6Z")) +
  mirrored(part(d, "#9b5a32", outline("M14 16.8Q4.6 16.2 4.8 28.6Q5.4 37.4 10.4 35.6Q14.4 30 16.8 18.4Z"))) +
  flat("#fff8ec", oval(25, 35.6, 7, 5.2)) +
  eyes(19, 27.6) +
  nose(32, INK, 1.2) +
  line("M25 34.6v1.6") +
  flat("#ff6f91", outline("M22.8 37H27.2V39.4Q27 42 25 42T22.8 39.4Z"));

/**
 * The trunk has the head's colour, to look like part of it, and its creases and the cheeks follow
 * on top.
 */
const elephant = (d) =>
  mirrored(part(d, "#7fa6d9", oval(8.6, 26.6, 7.4, 10.4)) + flat("#ffc0d0", oval(9.4, 27, 4, 6.6))) +
  head(d, "#8fb5e6", [13.5, 14]) +
  eyes(18.4, 26.6) +
  part(
    d,
    "#8fb5e6",
    outline("M21 29.6Q25 27.4 29 29.6L28.4 41Q28.6 44.6 32 43Q33.4 46.8 29 47.4Q22.4 47.6 22 41Z"),
  ) +
  line("M23 34q2 1 4.6 0M22.9 37.6q2 1 4.8 0", "#4d74ab", 1) +
  cheeks(32.4, 15.4);

const raccoon = (d) =>
  pointedEars(d, "#8d93a8", "#3d3a55") +
  head(d, "#a4aabd") +
  flat("#ffffff", outline("M8.8 33Q16 22 25 26Q34 22 41.2 33Q38 44 25 44T8.8 33Z")) +
  mirrored(flat("#3d3a55", outline("M9.4 31.6Q13.6 22.4 20.6 25Q24.4 28.4 21 31.8Q15.8 34.6 9.4 31.6Z"))) +
  mirrored(circle(18, 28.4, 2.5, { fill: "#ffffff" }) + circle(18.3, 28.6, 1.7, { fill: INK })) +
  nose(34) +
  smile(36.2);

/**
 * The head hides the foot of the horn, while the two locks of the mane fall over the forehead and
 * meet at x = 25.
 */
const unicorn = (d) =>
  mirrored(part(d, "#fbf5ff", outline("M10.6 22L11.6 9.6L20.6 16.6Z"))) +
  part(d, "#ffd24a", outline("M22.2 16.6L25 2.4L27.8 16.6Z")) +
  line("M23.2 12.6l3 -1.2M23.9 8.8l1.8 -0.8", "#c9821a", 0.9) +
  head(d, "#fbf5ff", [15.5, 14.5]) +
  part(d, "#ff7fb8", outline("M25 14.4Q14 13.6 10.6 23.4Q10 30 12.6 31Q14.6 24.4 25 21.4Z")) +
  part(d, "#7ad4ff", outline("M25 14.4Q33 14 36.8 19.6Q31 22.4 25 21.4Z")) +
  eyes(19.4, 29.4) +
  cheeks(34.4, 14.4) +
  line("M21.6 36.8q3.4 2.4 6.8 0", "#8b5aa8");

/**
 * Three arms are mirrored into six. The body is an outline of its own and covers their upper ends.
 */
const octopus = (d) =>
  mirrored([7.6, 14.6, 21.4].map((x) => part(d, "#b04be0", oval(x, 42, 4, 5))).join("")) +
  part(d, "#c45ff0", outline("M25 9Q42 9.4 41.4 28Q41 41.4 25 41.4T8.6 28Q8 9.4 25 9Z")) +
  ellipse(17, 15.4, 4.4, 2.4, { fill: "#ffffff", opacity: 0.45, transform: "rotate(-28 17 15.4)" }) +
  eyes(18.4, 27, 1.2) +
  cheeks(32.4, 13.4) +
  ellipse(25, 33.4, 2, 2.4, { fill: "#5d1488" });

/**
 * The middle spike, index 1, rises to y = 6 and its neighbours to 9.4.
 */
const dragon = (d) =>
  [16.6, 25, 33.4]
    .map((x, index) =>
      part(d, "#ffb52e", outline(`M${x - 4} 18.6L${x} ${index === 1 ? 6 : 9.4}L${x + 4} 18.6Z`)),
    )
    .join("") +
  head(d, "#35bfa4", [17, 14.5]) +
  flat("#c8f5dc", oval(25, 37, 10.4, 6.4)) +
  eyes(17.8, 27.4) +
  mirrored(ellipse(22.4, 33.4, 0.9, 1.2, { fill: "#14665a" })) +
  line("M17.4 37.4q7.6 4.6 15.2 0", "#14665a", 1.6) +
  path("M20.4 39.1l1.2 2.2l1.2 -1.5ZM29.6 39.1l-1.2 2.2l-1.2 -1.5Z", { fill: "#ffffff" });

/** In the order of their keys. */
const faces = [
  [cat, "#3d8bff"],
  [bear, "#57c84d"],
  [panda, "#ff6b8a"],
  [fox, "#1fb5b0"],
  [rabbit, "#9a5cf0"],
  [frog, "#ffc93a"],
  [koala, "#ff8f4a"],
  [lion, "#38b6f5"],
  [tiger, "#2fae7a"],
  [pig, "#4a7df0"],
  [monkey, "#a6d93c"],
  [owl, "#ffb03a"],
  [penguin, "#6fd3f7"],
  [chick, "#f2557c"],
  [cow, "#6cc94f"],
  [mouse, "#8a63ea"],
  [dog, "#2f9bea"],
  [elephant, "#ffce4a"],
  [raccoon, "#ff7d54"],
  [unicorn, "#6c55e0"],
  [octopus, "#2cc2c9"],
  [dragon, "#f0609e"],
];

/**
 * The index becomes part of the file name: the cat is avatar_0 and the dragon avatar_21. Add new
 * animals at the end, because an insertion would renumber those after it.
 */
export const avatarPictures = faces.map((/** @type {any} */ [draw, color], index) => ({
  file: `assets/images/ranking/avatar/avatar_${index}.webp`,
  size: [SIDE, SIDE],
  // Paints background, pale disc, shadow and then the animal. The draw called inside is the
  // animal's function from the pair, not this property.
  draw: (d) =>
    box(0, 0, SIDE, SIDE, 0, {
      fill: d.radial(
        [
          [0, tone(color, 0.12)],
          [1, tone(color, -0.1)],
        ],
        [0.5, 0.3, 0.8],
      ),
    }) +
    circle(25, 29, 21, { fill: "#ffffff", opacity: 0.13 }) +
    ellipse(25, 48.5, 17, 5, { fill: tone(color, -0.3), opacity: 0.45 }) +
    draw(d),
}));
