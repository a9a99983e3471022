import { BlockData } from "./block-data";

/** One shape. Its text, with "|" between rows and "," between the cells of a row, is the stored form. */
export class CandidateData {
  readonly rows: number;
  /** The number of filled cells. */
  readonly score: number;

  constructor(
    /** Row by row, from left to right. */
    readonly cells: readonly BlockData[],
    readonly cols: number,
  ) {
    this.rows = cells.length / cols;
    this.score = cells.filter((cell) => cell.isFilled).length;
  }

  static fromString(text: string): CandidateData {
    const rows = text.split("|").map((row) => row.split(",").map(BlockData.fromString));
    const cols = rows[0]?.length ?? 0;
    if (rows.some((row) => row.length !== cols)) throw new SyntaxError(`Shape of uneven rows "${text}"`);
    return new CandidateData(rows.flat(), cols);
  }

  /** Parses the form of difficulty tables, which has no commas and one digit per cell: "11|01". */
  static fromKey(key: string): CandidateData {
    return CandidateData.fromString(key.replace(/\d(?=\d)/g, "$&,"));
  }

  /** False for a shape that looks the same after a quarter turn. */
  get canRotate(): boolean {
    return (
      this.rows !== this.cols || this.cells.some((cell, index) => !cell.equals(this.cellAfterTurn(index)))
    );
  }

  /** Cells outside the shape are empty. */
  getAValue(row: number, col: number): BlockData {
    const isInside = row >= 0 && row < this.rows && col >= 0 && col < this.cols;
    return (isInside && this.cells[row * this.cols + col]) || BlockData.empty;
  }

  setAValueByIndex(index: number, cell: BlockData): CandidateData {
    return new CandidateData(
      this.cells.map((old, at) => (at === index ? cell : old)),
      this.cols,
    );
  }

  /** The indices of the filled cells. */
  getPathIndex(): number[] {
    return this.cells.flatMap((cell, index) => (cell.isFilled ? index : []));
  }

  /** Returns the same object if the shape already has that style. */
  changeBlockStyle(style: number): CandidateData {
    const cells = this.cells.map((cell) => cell.changeBlockStyle(style));
    return cells.every((cell, index) => cell === this.cells[index])
      ? this
      : new CandidateData(cells, this.cols);
  }

  /** A quarter turn clockwise. */
  rotate(): CandidateData {
    return new CandidateData(
      this.cells.map((_, index) => this.cellAfterTurn(index)),
      this.rows,
    );
  }

  /** The shape and its other orientations, each a quarter turn further. */
  orientations(): CandidateData[] {
    const all: CandidateData[] = [this];
    for (let turned = this.rotate(); !turned.equals(this); turned = turned.rotate()) all.push(turned);
    return all;
  }

  /** Only the full 3×3 square is big. */
  isBigCandidate(): boolean {
    return this.cells.length === 9 && this.score === 9;
  }

  equals(other: CandidateData): boolean {
    return (
      this.cols === other.cols &&
      this.cells.length === other.cells.length &&
      this.cells.every((cell, index) => cell.equals(other.cells[index]))
    );
  }

  toString(): string {
    return this.textOf((cell) => cell.toString());
  }

  /** Ignores the style and the type of the cells. */
  toSimpleString(): string {
    return this.textOf((cell) => `${cell.count}`);
  }

  private cellAfterTurn(index: number): BlockData {
    return this.getAValue(this.rows - 1 - (index % this.rows), Math.floor(index / this.rows));
  }

  private textOf(write: (cell: BlockData) => string): string {
    const rows = Array.from({ length: this.rows }, (_, row) =>
      this.cells.slice(row * this.cols, (row + 1) * this.cols).map(write),
    );
    return rows.join("|");
  }
}
