/*
 * Gathers the pictures for levels, places and profiles in one list, together with the flag sheet
 * and the avatars of other modules. Badges and medals are built in steps: a polygon around the
 * origin, several of them stacked into a jewel with a number, then the finished picture, which
 * moves the jewel into place and adds its decoration. The level alone decides how a badge looks,
 * through a table with one row for every ten levels.
 */
import { tone } from "../kit/colors.mjs";
import { box, circle, ellipse, group, path, round } from "../kit/drawing.mjs";
import { balloon } from "../kit/lettering.mjs";
import { crown, laurel, metals } from "../kit/medals.mjs";
import { glow, shifted, star } from "../kit/things.mjs";
import { avatarPictures } from "./avatars.mjs";
import { flags } from "./flags.mjs";

/** Leaderboards and profiles: places, levels and icons. */

/** A regular polygon with round corners, and one corner at the top. */
function gem(corners, radius, looks) {
  const points = Array.from({ length: corners }, (_, index) => {
    // The quarter turn back puts the first corner at the top, as y grows downwards. With six
    // corners and a radius of 10, the points start at 0, -10 and go on to about 8.66, -5.
    const angle = (index * 2 * Math.PI) / corners - Math.PI / 2;
    return `${round(radius * Math.cos(angle))} ${round(radius * Math.sin(angle))}`;
  });
  // The round corners come from the stroke's joins, so looks without a stroke give sharp ones.
  return path(`M${points.join("L")}Z`, { "stroke-linejoin": "round", ...looks });
}

/** A jewel with a metal rim, for a number. */
function plaque(d, text, { corners, radius, metal, jewel }) {
  const soft = radius * 0.34;
  // Half the stroke lies outside the polygon, so the radius is reduced by that much and the
  // corners end at radius + reach. For a radius of 16, the stroke is 5.44 wide and the polygon
  // 13.28, which add up to 16 again.
  const layer = (reach, fill, drop = 0) =>
    shifted(gem(corners, radius - soft / 2 + reach, { fill, stroke: fill, "stroke-width": soft }), 0, drop);
  const size = radius * 1.34;
  // The layers shrink from back to front, and each leaves a ring of the one before. The whole is
  // centred on 0, 0, which is why the number moves back by half its size and callers must shift
  // the result.
  return (
    layer(1.1, metal.dark, 0.9) +
    layer(0.4, metal.dark) +
    layer(
      -0.4,
      d.linear([
        [0, metal.light],
        [0.45, metal.full],
        [1, metal.deep],
      ]),
    ) +
    layer(-radius * 0.2, metal.dark) +
    layer(
      -radius * 0.25,
      d.linear([
        [0, tone(jewel, -0.06)],
        [1, tone(jewel, 0.1)],
      ]),
      0.3,
    ) +
    shifted(
      balloon(d, text, {
        width: size,
        height: radius * 0.92,
        colors: ["#ffffff", "#ffffff", "#ffffff"],
        coat: tone(jewel, -0.34),
        dance: 0,
        like: "88",
      }),
      -size / 2,
      -radius * 0.46,
    )
  );
}

/** The badge's shape, metal and decoration change every ten levels. */
const ranks = [
  { corners: 6, metal: metals.bronze, jewel: "#3f9a3a" },
  { corners: 6, metal: metals.silver, jewel: "#2b74e0" },
  { corners: 6, metal: metals.gold, jewel: "#8a3fe0" },
  { corners: 8, metal: metals.gold, jewel: "#d8325f", hasLaurel: true },
  { corners: 8, metal: metals.gold, jewel: "#d2600c", hasLaurel: true, hasCrown: true },
  { corners: 8, metal: metals.gold, jewel: "#b81fa0", hasLaurel: true, hasCrown: true, hasLight: true },
];

const BADGE = 40;

const levelBadge = (level) => ({
  file: `assets/images/level/small_normal/Lv${level}.webp`,
  size: [BADGE, BADGE],
  draw(d) {
    // Levels 0 to 9 use the first row and 50 the sixth. From 60 on there is no row and the
    // destructuring would throw, so more levels need more rows. The rest object leaves only the
    // values that describe the jewel.
    const { hasLaurel, hasCrown, hasLight, ...look } = ranks[Math.floor(level / 10)];
    const x = BADGE / 2;
    // With a crown, the jewel sits 2.4 lower to make room above it.
    const y = hasCrown ? 22.4 : 20;
    // Within ten levels, a star is added at 3, 6 and 9: level 47 has two, level 49 three and level
    // 50 none.
    const stars = Math.floor((level % 10) / 3);
    // The stars are centred as a row, 7.4 apart: two stand at 16.3 and 23.7, three at 12.6, 20 and
    // 27.4. They come last, on top of the jewel's lower edge.
    return (
      (hasLight ? glow(d, x, y, 20, "#fff0a0", 0.9) : "") +
      (hasLaurel ? laurel(d, x, y, 14.6, look.metal) : "") +
      shifted(plaque(d, String(level), { ...look, radius: hasLaurel ? 13.4 : 16 }), x, y) +
      (hasCrown ? crown(d, x, 7.4, 13, look.metal) : "") +
      Array.from({ length: stars }, (_, index) => star(d, x + (index - (stars - 1) / 2) * 7.4, 35.4, 4)).join(
        "",
      )
    );
  },
});

const place = (rank, metal, jewel) => ({
  file: `assets/images/ranking/ranking_icon_${rank}.png`,
  size: [30, 32],
  // The ribbons mirror each other around x 15. They come first, so that the medal hides their
  // upper ends.
  draw: (d) =>
    path("M8.4 18L4.6 30.4L9.6 28.4L13 31.6L16 21ZM21.6 18L25.4 30.4L20.4 28.4L17 31.6L14 21Z", {
      fill: d.linear([
        [0, tone(jewel, -0.16)],
        [1, jewel],
      ]),
      stroke: tone(jewel, -0.28),
      "stroke-width": 1,
      "stroke-linejoin": "round",
    }) + shifted(plaque(d, String(rank), { corners: 10, radius: 12.6, metal, jewel }), 15, 14),
});

/** The background of scores. */
const scorePlate = {
  file: "assets/images/ranking/level_bg.png",
  size: [82, 26],
  // Both shapes are translucent and add up: near the top, 0.25 and 0.2 together darken by about
  // 0.4, which fades to 0.25 at the bottom. Each radius is half the height, for fully round ends.
  draw: (d) =>
    box(0, 0, 82, 26, 13, { fill: "#000", opacity: 0.25 }) +
    box(0.8, 1.6, 80.4, 23.6, 11.8, {
      fill: d.linear([
        [0, "#000", 0.2],
        [1, "#000", 0],
      ]),
    }),
};

/** For players whose country is unknown, with the size of a flag. */
const globe = {
  file: "assets/images/ranking/ic_global.webp",
  size: [13, 10],
  density: 4,
  draw: (d) => {
    const land =
      "M3 3.4Q5 2.2 6.4 3.2Q6.6 4.6 5 5.2Q4.6 6.8 3.4 6.4Q2.2 5 3 3.4ZM7.4 5.4Q9.4 4.6 10 5.8Q9.4 7.8 8 8.2Q6.8 6.8 7.4 5.4ZM7.4 1.4Q9 1.6 9.4 3Q8 3.6 7.4 1.4Z";
    // The land is clipped to the same circle as the sea, so it can't run over the dark rim.
    return (
      circle(6.5, 5, 5, { fill: "#124a8f" }) +
      circle(6.5, 5, 4.4, {
        fill: d.radial(
          [
            [0, "#8fe0ff"],
            [1, "#2f8fe8"],
          ],
          [0.35, 0.3, 0.8],
        ),
      }) +
      path(land, { fill: "#5fd36a", "clip-path": d.clip(circle(6.5, 5, 4.4)) })
    );
  },
};

/** Shows that the name can be edited. */
const pen = {
  file: "assets/images/ranking/ic_change_name_pen.webp",
  size: [16, 16],
  // The pen is drawn upright around 0, 0 with its tip down. Turning it by 42 degrees moves the tip
  // to the lower left, from 0, 8.6 to about 2.7, 14.2 in the picture.
  draw: (d) =>
    group(
      box(-2.6, -8.4, 5.2, 12.2, 1.4, { fill: "#7a3a06" }) +
        path("M-2.6 3L0 8.6L2.6 3Z", {
          fill: "#7a3a06",
          stroke: "#7a3a06",
          "stroke-width": 1,
          "stroke-linejoin": "round",
        }) +
        box(-1.8, -5, 3.6, 8.4, 0.4, {
          fill: d.linear(
            [
              [0, "#fff0a0"],
              [0.5, "#ffcb3a"],
              [1, "#f29a1a"],
            ],
            [0, 0, 1, 0],
          ),
        }) +
        box(-1.8, -7.6, 3.6, 2.6, 0.9, { fill: "#ff6f91" }) +
        path("M-1.8 3.2H1.8L0 7.2Z", { fill: "#ffe9c9" }) +
        ellipse(0, 6.6, 0.6, 0.9, { fill: "#3b2050" }),
      { transform: "translate(8.4 7.8) rotate(42)" },
    ),
};

/**
 * A length of 51 gives the levels 0 to 50, the last of which is the only one with the sixth look.
 */
export const rankingPictures = [
  ...Array.from({ length: 51 }, (_, level) => levelBadge(level)),
  place(1, metals.gold, "#c8283c"),
  place(2, metals.silver, "#2b62c8"),
  place(3, metals.bronze, "#2f8a45"),
  scorePlate,
  globe,
  flags,
  pen,
  ...avatarPictures,
];
