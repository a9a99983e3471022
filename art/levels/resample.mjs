/** The board with another number of cells a side: a cell is open when at least a fifth of it was. */
export function resample(open, side) {
  const scale = open.length / side;
  const overlap = (cell, old) =>
    Math.max(0, Math.min((cell + 1) * scale, old + 1) - Math.max(cell * scale, old));
  return Array.from({ length: side }, (_, row) =>
    Array.from({ length: side }, (_, column) => {
      const covered = open.flatMap((cells, r) =>
        cells.map((isOpen, c) => (isOpen ? overlap(row, r) * overlap(column, c) : 0)),
      );
      return covered.reduce((sum, area) => sum + area) / scale ** 2 > 0.2 - 1e-9;
    }),
  );
}
