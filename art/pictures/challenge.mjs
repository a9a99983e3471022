/*
 * Gathers the daily challenge's pictures into one list of entries with a file, a size and a draw
 * function. The two halves of the year are joined and flattened, and the positions in them choose
 * file names and rims. Earned pictures, locked ones and stones follow the same month and place
 * numbers, counted from 0 in the code and from 1 in the names.
 */
import { tone } from "../kit/colors.mjs";
import { box, circle, path, roundLine } from "../kit/drawing.mjs";
import { metals, ribbon } from "../kit/medals.mjs";
import { arc, glow, shifted, sparkle, star } from "../kit/things.mjs";
import { firstHalf } from "./challenge/first-half.mjs";
import { gems } from "./challenge/gems.mjs";
import { secondHalf } from "./challenge/second-half.mjs";

/** The daily challenge: the stones of its months, the pictures that each month earns, and its calendar. */

const challenge = (name) => `assets/images/challenge/${name}.webp`;
/** Later pictures of a month have more precious rims. */
const rims = [metals.bronze, metals.silver, metals.gold, metals.gold];
const middle = 40;

/**
 * The place, 0 to 3, selects the rim; a fifth picture in a month would find none and fail here.
 */
function medallion(d, place, color) {
  const { light, full, deep, dark } = rims[place];
  // Tested by position, because the last two rims are both gold and only the last gets a glow and
  // jewels.
  const isLast = place === rims.length - 1;
  const jewels = Array.from({ length: 8 }, (_, index) => {
    // Steps of 45°, at a radius of 34, midway between the face's edge at 31 and the rim's at 37.
    // Index 1 lands at about (64, 64).
    const angle = (index * Math.PI) / 4;
    const [x, y] = [middle + 34 * Math.cos(angle), middle + 34 * Math.sin(angle)];
    return circle(x, y, 3, { fill: dark }) + circle(x, y, 2.1, { fill: tone(color, 0.12) });
  }).join("");
  return (
    (isLast ? glow(d, middle, middle, 40, "#ffe27a", 0.8) : "") +
    circle(middle, middle + 1.6, 37.4, { fill: dark }) +
    circle(middle, middle, 37, {
      fill: d.linear([
        [0, light],
        [0.45, full],
        [1, deep],
      ]),
    }) +
    circle(middle, middle, 31, { fill: dark, opacity: 0.6 }) +
    circle(middle, middle + 0.8, 30, {
      fill: d.radial(
        [
          [0, tone(color, 0.2)],
          [0.7, color],
          [1, tone(color, -0.12)],
        ],
        [0.5, 0.35, 0.75],
      ),
    }) +
    (isLast ? jewels : "") +
    path(arc(middle, middle, 34, 200, 250), roundLine("#ffffff", 2.6, { opacity: 0.85 }))
  );
}

/**
 * The month keeps counting across both halves, so the first entry of the second half becomes month
 * 7.
 */
const monthPictures = [...firstHalf, ...secondHalf].flatMap(({ color, things }, month) =>
  things.map((thing, place) => ({
    file: challenge(`month_${month + 1}_${place + 1}`),
    size: [80, 80],
    quality: 80,
    // At 0.8, a thing of 60 is 48 wide. Starting at 40 - 24 = 16 centres it.
    draw: (d) => medallion(d, place, color) + shifted(thing(d), middle - 24, middle - 24, 0.8),
  })),
);

/** A picture that hasn't been earned yet. The page writes the number of days on it. */
const locked = rims.map((_, place) => ({
  file: challenge(`reward_bg_month_${place + 1}`),
  size: [50, 50],
  draw: (d) =>
    circle(25, 25.8, 22.4, { fill: "#1f0a42" }) +
    circle(25, 25, 22, {
      fill: d.linear([
        [0, tone(rims[place].full, -0.2)],
        [1, tone(rims[place].full, -0.42)],
      ]),
    }) +
    circle(25, 25, 17.6, { fill: "#2c1055" }),
}));

const stones = gems.flatMap((draw, month) => [
  { file: challenge(`gem/game_month_${month + 1}_gem`), size: [36, 36], draw },
  {
    file: challenge(`gem/month_${month + 1}_gem_task`),
    size: [22, 22],
    // The same stone again, scaled from its 36 units to 22.
    draw: (d) => shifted(draw(d), 0, 0, 22 / 36),
  },
]);

const drawDone = (d) =>
  circle(20, 20.8, 17, { fill: "#0d7a34" }) +
  circle(20, 20, 16.6, {
    fill: d.linear([
      [0, "#7af05a"],
      [0.5, "#37cc3f"],
      [1, "#17a044"],
    ]),
  }) +
  path("M12 20.6L17.8 26.2L28.4 14.4", roundLine("#ffffff", 5, { "stroke-linejoin": "round" }));

/** A calendar page in a single colour. */
const drawCalendar = () =>
  box(3, 5, 18, 16, 3.6, { fill: "none", stroke: "#cba9ff", "stroke-width": 2.4 }) +
  path(
    "M3 10.5H21M8 2.8V7M16 2.8V7M8 14.6H8.1M12 14.6H12.1M16 14.6H16.1M8 18H8.1M12 18H12.1",
    roundLine("#cba9ff", 2.4),
  );

/**
 * Stars and ribbon without any bright colour; the ribbon follows the stars to cover what reaches
 * below its edge.
 */
const drawFailed = (d) => {
  // Has the four shades that a metal has, so it can serve as the ribbon's trim.
  const steel = { light: "#e8e9f4", full: "#b4b7cc", deep: "#7c80a0", dark: "#44486a" };
  return (
    star(d, 147, 58, 15, "#9a9db8") +
    star(d, 243, 58, 15, "#9a9db8") +
    star(d, 195, 48, 22, "#9a9db8") +
    ribbon(d, { x: 195, y: 101.5, width: 306, height: 54, tail: 34, color: "#6b6f94", trim: steel }) +
    sparkle(120, 40, 4, { fill: "#ffffff", opacity: 0.5 })
  );
};

export const challengePictures = [
  ...monthPictures,
  ...locked,
  ...stones,
  { file: challenge("done"), size: [40, 40], draw: drawDone },
  { file: "assets/images/home/calendar.svg", size: [24, 24], density: 1, draw: drawCalendar },
  {
    file: "assets/images/game_over/daily_banner_failed.webp",
    size: [390, 203],
    density: 2.5,
    quality: 70,
    draw: drawFailed,
  },
];
