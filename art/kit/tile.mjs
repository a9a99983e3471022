import { tone } from "./colors.mjs";
import { box, path, roundLine } from "./drawing.mjs";

/** Cells are 35 wide with a pitch of 36. Their pictures overlap the neighbours by half a pixel on each side. */
export const TILE = 37;
const MARGIN = 0.8;

/** The candy brick: a bevelled rim lit from above around a face that glows from below. */
export function brick(d, color, { radius = 7, rim = 4.4 } = {}) {
  const side = TILE - 2 * MARGIN;
  const at = MARGIN + rim;
  const face = side - 2 * rim;
  return (
    box(MARGIN, MARGIN, side, side, radius, { fill: tone(color, -0.3) }) +
    box(MARGIN + 0.35, MARGIN + 0.35, side - 0.7, side - 1.2, radius - 0.35, {
      fill: d.linear([
        [0, tone(color, 0.15)],
        [0.22, tone(color, 0.06)],
        [0.72, tone(color, -0.07)],
        [1, tone(color, -0.2)],
      ]),
    }) +
    box(at, at - 0.3, face, face - 0.4, radius - 3, {
      fill: d.linear([
        [0, tone(color, -0.03)],
        [0.45, color],
        [1, tone(color, 0.1)],
      ]),
    }) +
    box(at + 0.1, at - 0.2, face - 0.2, face - 0.6, radius - 3.1, {
      fill: "none",
      stroke: d.linear([
        [0, tone(color, -0.16), 0.7],
        [0.4, color, 0],
        [0.65, tone(color, 0.16), 0],
        [1, tone(color, 0.2), 0.9],
      ]),
      "stroke-width": 0.8,
    }) +
    rimLight(d, side, radius) +
    glint(radius)
  );
}

function rimLight(d, side, radius) {
  return box(MARGIN + 0.8, MARGIN + 0.8, side - 1.6, side - 2.2, radius - 0.8, {
    fill: "none",
    stroke: d.linear([
      [0, "#ffffff", 0.75],
      [0.3, "#ffffff", 0.1],
      [0.5, "#ffffff", 0],
    ]),
    "stroke-width": 0.9,
  });
}

/** The small reflected window in the upper left corner of all glossy things. */
function glint(radius) {
  const bend = radius - 2.1;
  const edge = MARGIN + 2.5;
  return path(
    `M${edge} ${edge + bend + 1.6}V${edge + bend}a${bend} ${bend} 0 0 1 ${bend} ${-bend}h3.6`,
    roundLine("#ffffff", 1.6, { opacity: 0.95 }),
  );
}
