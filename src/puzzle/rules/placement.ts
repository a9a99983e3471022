import { boardSize } from "./board-cells";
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

  /** Whether it fills the whole gap of a line, provided that it fits. */
  completesLine(gaps: LineGaps): boolean {
    return this.covers.some(({ line, cells }) => gaps[line] === cells);
  }

  fillIn(gaps: LineGaps): LineGaps {
    const filled = [...gaps];
    for (const { line, cells } of this.covers) filled[line] = (filled[line] ?? 0) & ~cells;
    return filled;
  }
}

/** All positions where a shape fits, row by row. */
export const placementsOn = (gaps: LineGaps, shape: CandidateData): Placement[] =>
  placementsOf(shape).filter((placement) => placement.fits(gaps));

const knownPlacements = new WeakMap<CandidateData, readonly Placement[]>();

/** All positions of a shape on an empty board, cached because the same shapes are tried again and again. */
function placementsOf(shape: CandidateData): readonly Placement[] {
  let placements = knownPlacements.get(shape);
  if (!placements) {
    const corner = coversInCorner(shape);
    placements = Array.from({ length: boardSize - shape.rows + 1 }, (_, row) =>
      Array.from({ length: boardSize - shape.cols + 1 }, (_, col) => {
        const covers = corner.map(({ line, cells }) =>
          line < boardSize
            ? { line: line + row, cells: cells << col }
            : { line: line + col, cells: cells << row },
        );
        return new Placement(shape, row, col, covers);
      }),
    ).flat();
    knownPlacements.set(shape, placements);
  }
  return placements;
}

/** The cells that a shape covers in the board's top-left corner. */
function coversInCorner(shape: CandidateData): LineCover[] {
  const cellsOf = new Map<number, number>();
  for (const index of shape.getPathIndex()) {
    const row = Math.floor(index / shape.cols);
    const col = index % shape.cols;
    cellsOf.set(row, (cellsOf.get(row) ?? 0) | (1 << col));
    cellsOf.set(boardSize + col, (cellsOf.get(boardSize + col) ?? 0) | (1 << row));
  }
  return Array.from(cellsOf, ([line, cells]) => ({ line, cells }));
}
