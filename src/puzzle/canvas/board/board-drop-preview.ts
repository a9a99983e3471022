import { GameAnimation } from "../../../canvas/game-animation";
import { BlockData } from "../../rules/block-data";
import { boardSize, positionOf } from "../../rules/board-cells";
import type { CandidateData } from "../../rules/candidate-data";
import type { MatchedData } from "../../rules/matched-data";
import { WipedData } from "../../rules/wiped-data";
import type { Scene } from "../scene";

/** What a drop would do: the piece's ghost, and its style spreading over the lines that it would complete. */
export class DropPreview {
  matched: MatchedData | undefined;
  /** The piece's cells by the indices of the board's cells that they would fill. */
  ghost: ReadonlyMap<number, BlockData> = new Map();
  private look = BlockData.empty;
  /** The cells of the lines that would be wiped, with the share of the wave after which it reaches them. */
  private lines: ReadonlyMap<number, number> = new Map();
  private readonly wave: GameAnimation;

  constructor(private readonly scene: Pick<Scene, "engine" | "stage">) {
    this.wave = new GameAnimation(scene.stage, 0.07);
  }

  /** Does nothing if the position is still the same. */
  show(matched: MatchedData | undefined): void {
    if (matched ? matched.isSamePosition(this.matched) : !this.matched) return;
    this.scene.stage.invalidate();
    this.matched = matched;
    this.ghost = new Map();
    const reached = new Set([...this.lines.keys()].filter((index) => this.isReached(index)));
    this.lines = new Map();
    if (!matched?.fits) return;

    this.ghost = matched.coveredCells();
    this.look = lineLook(matched.shape);
    this.lines = waveOver(WipedData.create(this.scene.engine.board, matched), reached);
    if (this.lines.size > 0) this.wave.startAnimation();
  }

  /** Whether lines would be wiped. */
  get changesCells(): boolean {
    return this.lines.size > 0;
  }

  /** Whether the wave has reached this cell. */
  isReached(index: number): boolean {
    const start = this.lines.get(index);
    return start !== undefined && (!this.wave.running || start <= this.wave.value);
  }

  /** How a filled cell looks now. Coins keep their look. */
  lookOf(cell: BlockData, index: number): BlockData {
    return cell.type === "block" && this.isReached(index) ? this.look : cell;
  }
}

/** The style that completed lines take: the piece's own, or a plain one if the piece consists only of coins. */
export const lineLook = (shape: CandidateData): BlockData =>
  shape.cells.find((cell) => cell.isFilled && cell.type === "block") ?? new BlockData(1);

/** Spreads from the first cell by rows and columns. Cells already reached by the last wave don't wait again. */
function waveOver(wiped: WipedData, reached: ReadonlySet<number>): ReadonlyMap<number, number> {
  const starts = new Map<number, number>();
  let first = { row: boardSize, col: boardSize };
  for (let index = 0; index < boardSize * boardSize; index++) {
    const { row, col } = positionOf(index);
    if (!wiped.contains(row, col)) continue;
    first = { row: Math.min(first.row, row), col: Math.min(first.col, col) };
    const way = row - first.row + col - first.col;
    starts.set(index, reached.has(index) ? 0 : way / (2 * (boardSize - 1)));
  }
  return starts;
}
