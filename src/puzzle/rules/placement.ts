import { boardSize } from "./board-cells";
import type { CandidateData } from "./candidate-data";
import type { LineGaps } from "./line-gaps";

interface LineCover {
  readonly line: number;
  readonly cells: number;
}

/** A shape at one position of the board, with the cells that it covers in each line as bits. */
export class Placement {
  readonly covers: readonly LineCover[];

  constructor(
    readonly shape: CandidateData,
    readonly row: number,
    readonly col: number,
  ) {
    const covers = new Map<number, number>();
    for (const index of shape.getPathIndex()) {
      const cellRow = row + Math.floor(index / shape.cols);
      const cellCol = col + (index % shape.cols);
      covers.set(cellRow, (covers.get(cellRow) ?? 0) | (1 << cellCol));
      covers.set(boardSize + cellCol, (covers.get(boardSize + cellCol) ?? 0) | (1 << cellRow));
    }
    this.covers = Array.from(covers, ([line, cells]) => ({ line, cells }));
  }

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

const knownPlacements = new WeakMap<CandidateData, readonly Placement[]>();

/** Every position that a shape has on the board, row by row. */
export function placementsOf(shape: CandidateData): readonly Placement[] {
  let placements = knownPlacements.get(shape);
  if (!placements) {
    placements = Array.from({ length: boardSize - shape.rows + 1 }, (_, row) =>
      Array.from({ length: boardSize - shape.cols + 1 }, (_, col) => new Placement(shape, row, col)),
    ).flat();
    knownPlacements.set(shape, placements);
  }
  return placements;
}
