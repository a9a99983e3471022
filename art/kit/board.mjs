/*
 * Draws the empty 10 × 10 board as stacked SVG rectangles, from the back to the front, while `d`
 * collects the gradients they refer to. The exported side length is derived from the cell size, so
 * a change to these constants moves the frame and the grid together.
 */
import { box } from "./drawing.mjs";

const CELL = 35;
const STEP = CELL + 1;
/**
 * Ten cells and the eleven one-unit gaps between and around them: 350 + 11 = 361.
 */
const INNER = 10 * CELL + 11;
const PADDING = (INNER * 15) / 688;

/** The side of a board picture, frame included. */
export const BOARD = INNER + 2 * PADDING;

/** The frame around the cells and the hundred hollows that pieces fall into. */
export function board(d, { frame, rim, ground, hollow, hollowShade, hollowLight, radius = 13 }) {
  const inset = PADDING - 1.5;
  const side = BOARD - 2 * inset;
  // Cells run row by row: index 37 is column 7 of row 3, both counted from zero.
  const cells = Array.from({ length: 100 }, (_, index) => {
    const x = PADDING + 1 + (index % 10) * STEP;
    const y = PADDING + 1 + Math.floor(index / 10) * STEP;
    return (
      box(x + 0.5, y + 0.5, CELL - 1, CELL - 1, 5.5, { fill: hollowShade }) +
      box(x + 0.5, y + 1.7, CELL - 1, CELL - 2.2, 5, { fill: hollowLight }) +
      box(x + 0.5, y + 1.7, CELL - 1, CELL - 3, 5, { fill: hollow })
    );
  }).join("");
  return (
    box(0, 0, BOARD, BOARD, radius, { fill: frame[2] }) +
    box(0, 0, BOARD, BOARD - 2, radius, {
      fill: d.linear([
        [0, frame[0]],
        [1, frame[1]],
      ]),
    }) +
    box(0.7, 0.7, BOARD - 1.4, BOARD - 3.4, radius - 0.7, {
      fill: "none",
      stroke: d.linear([
        [0, rim, 0.95],
        [0.12, rim, 0.35],
        [1, rim, 0.2],
      ]),
      "stroke-width": 1.4,
    }) +
    box(inset - 0.8, inset - 0.8, side + 1.6, side + 1.6, 7.8, { fill: frame[2], opacity: 0.7 }) +
    box(inset, inset, side, side, 7, { fill: ground }) +
    cells
  );
}
