import { type BoardPosition, boardSize } from "./board-cells";
import type { CandidateData } from "./candidate-data";
import type { LineGaps } from "./line-gaps";

interface LineCover {
  readonly line: number;
  readonly cells: number;
}

/** A shape at one position of the board, with the cells that it covers in each line as bits. */
export class Placement {
  constructor(
    readonly shape: CandidateData,
    readonly row: number,
    readonly col: number,
    readonly covers: readonly LineCover[],
  ) {}

  fits(gaps: LineGaps): boolean {
    return this.covers.every(({ line, cells }) => ((gaps[line] ?? 0) & cells) === cells);
  }

  /** Where it fits: whether it closes the whole gap of a line. */
  completesLine(gaps: LineGaps): boolean {
    return this.covers.some(({ line, cells }) => gaps[line] === cells);
  }

  fillIn(gaps: LineGaps): LineGaps {
    const filled = [...gaps];
    for (const { line, cells } of this.covers) filled[line] = (filled[line] ?? 0) & ~cells;
    return filled;
  }
}

/** Wherever a shape fits, row by row. */
export function* placementsOn(gaps: LineGaps, shape: CandidateData): Generator<Placement, void> {
  const { cells, covers } = outlineOf(shape);
  for (let row = 0; row <= boardSize - shape.rows; row++) {
    // All columns at once: the bit of a column stays while each cell of the shape lies on an empty one.
    let cols = -1;
    for (const cell of cells) cols &= (gaps[row + cell.row] ?? 0) >> cell.col;
    for (let col = 0; cols >> col !== 0; col++) {
      if (((cols >> col) & 1) === 0) continue;
      const moved = covers.map((cover) =>
        cover.line < boardSize
          ? { line: cover.line + row, cells: cover.cells << col }
          : { line: cover.line + col, cells: cover.cells << row },
      );
      yield new Placement(shape, row, col, moved);
    }
  }
}

export const fitsOn = (gaps: LineGaps, shape: CandidateData): boolean =>
  placementsOn(gaps, shape).next().done === false;

/** A shape's filled cells, and what it covers in the board's top left corner. */
interface Outline {
  readonly cells: readonly BoardPosition[];
  readonly covers: readonly LineCover[];
}

const knownOutlines = new WeakMap<CandidateData, Outline>();

function outlineOf(shape: CandidateData): Outline {
  let outline = knownOutlines.get(shape);
  if (!outline) {
    const cells = shape
      .getPathIndex()
      .map((index) => ({ row: Math.floor(index / shape.cols), col: index % shape.cols }));
    const bitsOf = new Map<number, number>();
    for (const { row, col } of cells) {
      bitsOf.set(row, (bitsOf.get(row) ?? 0) | (1 << col));
      bitsOf.set(boardSize + col, (bitsOf.get(boardSize + col) ?? 0) | (1 << row));
    }
    outline = { cells, covers: Array.from(bitsOf, ([line, bits]) => ({ line, cells: bits })) };
    knownOutlines.set(shape, outline);
  }
  return outline;
}
