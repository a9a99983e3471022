/*
 * Joins overlapping outlines into one glove path, then paints it over a thick dark silhouette,
 * with the cuff below the glove.
 */
import { box, group, path, roundLine } from "./drawing.mjs";
import { bar, disc, plate, toPathData } from "./glyph.mjs";

/** A gloved hand whose forefinger points up; its tip is at the origin. */
const finger = bar(0, 6.5, 0, 34, 13);
/**
 * The finger has a radius of 6.5 and starts at y = 6.5, so its tip touches y = 0.
 */
const glove = [
  finger,
  plate(-7, 24, 37, 30, 12),
  bar(11.5, 25, 11.5, 36, 12),
  bar(21, 28, 21, 38, 11),
  bar(29, 32, 29, 41, 10),
  bar(-6, 42, -16, 31, 11),
  disc(0, 44, 9),
];
const creases = "M6.5 25V35M16.3 27.5V36.5M25.2 31V39";

export function pointingHand(d) {
  const shape = toPathData(glove);
  // The white copy lies slightly up and left, which leaves lilac visible as shade at the lower
  // right.
  return (
    box(-4, 50, 31, 13, 5, { fill: "#2b0b63", stroke: "#2b0b63", "stroke-width": 5 }) +
    path(shape, { fill: "#2b0b63", stroke: "#2b0b63", "stroke-width": 5, "stroke-linejoin": "round" }) +
    box(-4, 50, 31, 13, 5, {
      fill: d.linear([
        [0, "#7a35dd"],
        [1, "#a565ff"],
      ]),
    }) +
    path(shape, { fill: "#d9cbf5" }) +
    group(path(shape, { fill: "#ffffff" }), {
      transform: "translate(-0.8 -1.6)",
      "clip-path": d.clip(path(shape, {})),
    }) +
    path(creases, roundLine("#a58fd6", 1.7))
  );
}
