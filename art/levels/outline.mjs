/**
 * The outline of the open cells as the data of an SVG path, a cell being 1 wide and every corner rounded by `radius`.
 * It runs clockwise around the open cells and the other way round holes; cells that touch at a corner stay apart.
 */
export function outlineOf(open, radius) {
  const isOpen = (row, column) => open[row]?.[column] === true;
  /** Where each edge leads, by the direction in which it leaves its corner. */
  const edges = new Map();
  const addEdge = (x, y, direction) => edges.set(`${x} ${y} ${direction}`, { x, y, direction });
  open.forEach((cells, row) => {
    cells.forEach((cell, column) => {
      if (!cell) return;
      if (!isOpen(row - 1, column)) addEdge(column, row, 0);
      if (!isOpen(row, column + 1)) addEdge(column + 1, row, 1);
      if (!isOpen(row + 1, column)) addEdge(column + 1, row + 1, 2);
      if (!isOpen(row, column - 1)) addEdge(column, row + 1, 3);
    });
  });
  let outline = "";
  while (edges.size) {
    const [first] = edges.values();
    const corners = [];
    let edge = first;
    do {
      edges.delete(keyOf(edge));
      const [x, y] = [edge.x + STEPS[edge.direction][0], edge.y + STEPS[edge.direction][1]];
      const { direction } = edge;
      // Right turns first: they keep cells apart that touch only at this corner.
      const turn = [1, 0, 3].find((turn) => edges.has(keyOf({ x, y, direction: (direction + turn) % 4 })));
      const next = turn === undefined ? first : { x, y, direction: (direction + turn) % 4 };
      if (next.direction !== direction) corners.push({ x, y, from: direction, to: next.direction });
      edge = next;
    } while (edge !== first);
    outline += round(corners, radius);
  }
  return outline;
}

/** Right, down, left, up. */
const STEPS = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
];

const keyOf = ({ x, y, direction }) => `${x} ${y} ${direction}`;

function round(corners, radius) {
  const near = (value) => Number(value.toFixed(3));
  const points = corners.map(({ x, y, from, to }) => {
    const before = [x - STEPS[from][0] * radius, y - STEPS[from][1] * radius].map(near);
    const after = [x + STEPS[to][0] * radius, y + STEPS[to][1] * radius].map(near);
    return `${before.join(" ")}Q${x} ${y} ${after.join(" ")}`;
  });
  return `M${points.join("L")}Z`;
}
