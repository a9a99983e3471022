/*
 * Builds twelve cut gemstones as SVG markup, in the order of the months. The exported list holds
 * functions: nothing is drawn until a caller passes its drawing context d, and stone then runs
 * with that entry's colour, sides and, if given, turn and reach. Its layers go from back to front:
 * dark rim, facets, flat table, pale edge, star.
 */
import { tone } from "../../kit/colors.mjs";
import { path } from "../../kit/drawing.mjs";
import { star } from "../../kit/things.mjs";

const point = (radius, turn) => {
  // Zero is straight up and angles grow clockwise, since y runs downwards: turn 90 gives (18 +
  // radius, 18).
  const angle = ((turn - 90) * Math.PI) / 180;
  return [18 + radius * Math.cos(angle), 18 + radius * Math.sin(angle)];
};
const text = (corner) => corner.map((value) => value.toFixed(2)).join(" ");

/** A cut stone with this many sides. Each facet has its own brightness, and there is a star in the middle. */
function stone(d, color, sides, turn = 0, reach = 15.4) {
  const table = 0.56 * reach;
  const corner = (radius, index) => point(radius, turn + (index * 360) / sides);
  const outline = (radius) =>
    `M${Array.from({ length: sides }, (_, index) => text(corner(radius, index))).join("L")}Z`;
  const facets = Array.from({ length: sides }, (_, index) => {
    // The cosine is 1 for a facet whose middle lies 35 degrees left of the top, so tone gets 0.11
    // there and -0.15 on the opposite side.
    const light = Math.cos(((turn + ((index + 0.5) * 360) / sides + 35) * Math.PI) / 180);
    const shape = [
      corner(reach, index),
      corner(reach, index + 1),
      corner(table, index + 1),
      corner(table, index),
    ];
    return path(`M${shape.map(text).join("L")}Z`, { fill: tone(color, 0.13 * light - 0.02) });
  }).join("");
  const joined = { "stroke-linejoin": "round" };
  return (
    path(outline(reach), {
      ...joined,
      fill: tone(color, -0.3),
      stroke: tone(color, -0.3),
      "stroke-width": 4,
    }) +
    facets +
    path(outline(table), {
      fill: d.linear([
        [0, tone(color, 0.2)],
        [1, tone(color, 0.02)],
      ]),
    }) +
    path(outline(reach), { ...joined, fill: "none", stroke: "#ffffff", "stroke-width": 0.8, opacity: 0.45 }) +
    star(d, 18, 18.5, 10)
  );
}

/** The stone of each month, by its colour and its cut. */
export const gems = [
  ["#d8203a", 6],
  ["#9a4af0", 8, 22.5],
  ["#36c8f0", 4, 45, 18.4],
  ["#b8d8f8", 8, 22.5],
  ["#18b868", 8, 22.5],
  ["#f4a8d8", 10],
  ["#f02860", 6, 30],
  ["#9ad82a", 4],
  ["#2f62f0", 8],
  ["#ff8ad0", 5],
  ["#f0701c", 6],
  ["#1fc8b4", 7],
].map((cut) => (d) => stone(d, ...cut));
