/** The number of cuts to choose from. */
const CHOICES = 10;
const PATIENCE = 300;

/**
 * Cuts the open cells of a board into pieces: seeds that are far apart grow in turn into compact shapes.
 * `open` has a row of booleans for each row; each piece is a list of cells, a cell being [row, column].
 */
export function cut(open, { count, least, longest }, random) {
  const cells = open.flatMap((row, r) => row.flatMap((isOpen, c) => (isOpen ? [[r, c]] : [])));
  const width = open[0].length;
  const indexOf = new Map(cells.map(([r, c], index) => [r * width + c, index]));
  const neighbours = cells.map(([r, c]) =>
    [
      [r - 1, c],
      [r, c + 1],
      [r + 1, c],
      [r, c - 1],
    ]
      .filter(([row, column]) => column >= 0 && column < width && indexOf.has(row * width + column))
      .map(([row, column]) => indexOf.get(row * width + column)),
  );
  const seamsOf = (pieces) => {
    const owner = new Map(pieces.flatMap((piece, own) => piece.map((index) => [index, own])));
    return neighbours.flatMap((around, index) =>
      around.filter((other) => owner.get(other) !== owner.get(index)),
    ).length;
  };
  const good = [];
  // Narrow boards may have no cut with good pieces, so lower the requirements.
  for (let attempt = 0; good.length < CHOICES && (attempt < PATIENCE || !good.length); attempt++) {
    const ease = Math.floor(attempt / PATIENCE);
    const pieces = grow(cells, neighbours, spread(neighbours, count, random), random);
    const isGood = (piece) => piece.length >= least - ease && lengthOf(piece, cells) <= longest + ease;
    if (pieces?.every(isGood)) good.push(pieces);
  }
  // Pieces with short borders are compact.
  return best(good, (pieces) => [seamsOf(pieces)], random).map((piece) => piece.map((index) => cells[index]));
}

/** Cells that are far from each other, counted in steps over open cells. */
function spread(neighbours, count, random) {
  const seeds = [Math.floor(random() * neighbours.length)];
  const distance = neighbours.map(() => Number.POSITIVE_INFINITY);
  while (seeds.length < count) {
    walk(neighbours, seeds[seeds.length - 1], distance);
    seeds.push(best(distance.keys(), (index) => [-distance[index]], random));
  }
  return seeds;
}

function walk(neighbours, from, distance) {
  distance[from] = 0;
  const queue = [from];
  for (const index of queue) {
    for (const next of neighbours[index]) {
      if (distance[next] <= distance[index] + 1) continue;
      distance[next] = distance[index] + 1;
      queue.push(next);
    }
  }
}

/** Returns `undefined` if some cells can't be reached. */
function grow(cells, neighbours, seeds, random) {
  const owner = cells.map(() => -1);
  const pieces = seeds.map((seed, piece) => {
    owner[seed] = piece;
    return [seed];
  });
  const isFree = (index) => owner[index] === -1;
  for (let free = cells.length - seeds.length; free > 0; free--) {
    const growing = pieces.filter((piece) => piece.some((index) => neighbours[index].some(isFree)));
    if (!growing.length) return undefined;
    const piece = best(growing, ({ length }) => [length], random);
    const own = owner[piece[0]];
    const edge = new Set(piece.flatMap((index) => neighbours[index].filter(isFree)));
    const next = best(
      edge,
      (index) => [
        -neighbours[index].filter((other) => owner[other] === own).length,
        neighbours[index].filter(isFree).length,
        lengthOf([...piece, index], cells),
      ],
      random,
    );
    owner[next] = own;
    piece.push(next);
  }
  return pieces;
}

/** The longer side of the piece's box. */
function lengthOf(piece, cells) {
  const side = (axis) => {
    const values = piece.map((index) => cells[index][axis]);
    return Math.max(...values) - Math.min(...values) + 1;
  };
  return Math.max(side(0), side(1));
}

/** The candidate with the lowest scores, compared in order; a random one of several equal ones. */
function best(candidates, marksOf, random) {
  let winner;
  let lowest;
  for (const candidate of candidates) {
    const marks = [...marksOf(candidate), random()];
    const first = lowest ? marks.findIndex((mark, index) => mark !== lowest[index]) : 0;
    if (lowest && marks[first] >= lowest[first]) continue;
    winner = candidate;
    lowest = marks;
  }
  return winner;
}
