import { encodePng } from "./png.mjs";

/** Pixels from a cell's middle to its side. */
const HALF = 36;
/** In cells: the gap between the picture and its walls, where the border lies, and how round its corners are. */
const GAP = 0.1;
const ROUND = 0.26;
const STEPS = 15;

/**
 * How far inside the picture a point of a quarter cell lies; x and y are its distances from the quarter's outer sides.
 * A wall may lie beside it, above it, or only at the corner.
 */
function depthAt(x, y, { beside, above, corner }) {
  if (beside && above) {
    const [a, b] = [GAP + ROUND - x, GAP + ROUND - y];
    return a > 0 && b > 0 ? ROUND - Math.sqrt(a * a + b * b) : Math.min(x, y) - GAP;
  }
  if (beside) return x - GAP;
  if (above) return y - GAP;
  return corner ? Math.sqrt(x * x + y * y) - GAP : 1;
}

/** Pictures whose colours go by the depth: from the first colour at `from` to the last one at `to`, in cells. */
class Brush {
  #quarters = new Map();
  #empty = new Uint8Array(HALF / 2);

  constructor(from, to, colors) {
    this.from = from;
    this.to = to;
    this.colors = colors;
  }

  /** The board's cells, true where they are open. */
  paint(open) {
    const isWall = (row, column) => !open[row]?.[column];
    const rows = open.flatMap((cells, row) =>
      [-1, 1].flatMap((up) => {
        const quarters = cells.flatMap((_, column) =>
          [-1, 1].map((left) =>
            isWall(row, column)
              ? undefined
              : this.#quarter(up, left, {
                  beside: isWall(row, column + left),
                  above: isWall(row + up, column),
                  corner: isWall(row + up, column + left),
                }),
          ),
        );
        return Array.from({ length: HALF }, (_, y) => {
          const line = new Uint8Array((quarters.length * HALF) / 2);
          for (const [index, quarter] of quarters.entries()) {
            line.set(quarter?.[y] ?? this.#empty, (index * HALF) / 2);
          }
          return line;
        });
      }),
    );
    return encodePng({ width: open[0].length * 2 * HALF, height: rows.length, colors: this.colors, rows });
  }

  #quarter(up, left, walls) {
    const key = JSON.stringify([up, left, walls]);
    let quarter = this.#quarters.get(key);
    if (!quarter) {
      const distance = (pixel, side) => ((side < 0 ? pixel : HALF - 1 - pixel) + 0.5) / (2 * HALF);
      const colorAt = (x, y) => {
        const depth = depthAt(distance(x, left), distance(y, up), walls);
        const share = (depth - this.from) / (this.to - this.from);
        return Math.round(STEPS * Math.min(1, Math.max(0, share)));
      };
      quarter = Array.from({ length: HALF }, (_, y) =>
        Uint8Array.from(
          { length: HALF / 2 },
          (_, pair) => 16 * colorAt(2 * pair, y) + colorAt(2 * pair + 1, y),
        ),
      );
      this.#quarters.set(key, quarter);
    }
    return quarter;
  }
}

const steps = Array.from({ length: STEPS + 1 }, (_, step) => step / STEPS);
const pixel = 1 / (2 * HALF);

const mask = new Brush(
  -pixel / 2,
  pixel / 2,
  steps.map((share) => [255, 255, 255, Math.round(255 * share)]),
);

/** A line of light around the picture, which fades out under the pieces. */
const border = new Brush(
  -GAP,
  GAP / 2,
  steps.map((share) => {
    const alpha = Math.min(1, 6 * share, 6 * (1 - share));
    return [201, 164, 255, Math.round(255 * alpha)];
  }),
);

/** The two pictures of a level by their files' names: what cuts its board and its pieces, and what lies around. */
export const levelPictures = (number, open) => ({
  [`level_${number}.png`]: mask.paint(open),
  [`level_bg_${number}.png`]: border.paint(open),
});
