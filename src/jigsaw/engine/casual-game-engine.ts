import { action, computed, observable, observableRef } from "mobx";
import type { BoardPosition } from "../../puzzle/rules/board-cells";
import type { CasualGameData } from "../rules/casual-game-data";
import { blockJigsawCanMatch, coveredCells, type JigsawBoard } from "../rules/landing";
import { JigsawPiece } from "./jigsaw-piece";

/** What the engine tells whoever runs the level. */
export interface CasualGameHost {
  /** A piece was placed or taken up, or pieces went back: this is what to save. */
  didSettle?(): void;
  /** Every piece lies on the board. */
  didWin?(): void;
}

/** One running jigsaw level: its pieces, and every rule that moves them. It draws nothing and stores nothing. */
export class CasualGameEngine {
  @observableRef accessor pieces: readonly JigsawPiece[] = [];
  /** The numbers of the pieces that hints have fixed. */
  @observableRef accessor hintList: readonly number[] = [];
  /** Pieces placed since the level was begun or taken up. */
  @observable accessor step = 0;
  @observable accessor isOver = false;
  /** The piece that was placed last. */
  latest: JigsawPiece | undefined;
  /** In a player's first levels pieces can only lie where they belong. */
  isGuideLevel = false;
  @observableRef private accessor level: CasualGameData | undefined;

  constructor(
    private readonly host: CasualGameHost,
    /** The block style in which the next piece of a square level comes. */
    private readonly nextStyle: () => number,
  ) {}

  /** The walls, and the pieces where they lie. */
  @computed get board(): JigsawBoard {
    const { rows = 0, cols = 0, baseBoardData = [] } = this.level ?? {};
    const cells = [...baseBoardData];
    for (const { shape, place } of this.pieces) {
      if (!place) continue;
      const filled = shape.cells.filter((cell) => cell.isFilled);
      coveredCells(shape, place, cols).forEach((index, at) => {
        cells[index] = filled[at] as (typeof filled)[number];
      });
    }
    return { rows, cols, cells, hintList: this.hintList };
  }

  /** Nothing in a square level. */
  get pictureKey(): string | null | undefined {
    return this.level?.bjAssetKey;
  }

  /** Begins a level, or takes it up where it was left. */
  @action start(level: CasualGameData, { isGuideLevel = false } = {}): void {
    this.level = level;
    this.isGuideLevel = isGuideLevel;
    this.isOver = false;
    this.step = 0;
    this.hintList = level.currentHintList;
    this.pieces = level.currentCandidateList.map(
      (text, index) => new JigsawPiece(index, text, cornerOf(level.currentCandidateMatchBlock[index] ?? [])),
    );
    for (const piece of this.pieces) if (this.isHinted(piece)) piece.place = piece.target;
    if (this.pieces.every(({ shape }) => shape.cells.every((cell) => cell.extra === 0))) {
      for (const piece of this.pieces) piece.shape = piece.shape.changeBlockStyle(this.nextStyle());
    }
    this.settle();
  }

  /** The piece that can be taken up from a cell of the board. */
  pieceAt({ row, col }: BoardPosition): JigsawPiece | undefined {
    return this.pieces.find(
      (piece) =>
        piece.place &&
        !this.isHinted(piece) &&
        piece.shape.getAValue(row - piece.place.row, col - piece.place.col).isFilled,
    );
  }

  canDrop({ shape, target }: JigsawPiece, place: BoardPosition): boolean {
    if (this.isGuideLevel && (place.row !== target.row || place.col !== target.col)) return false;
    return blockJigsawCanMatch(this.board, shape, place);
  }

  /** Takes a piece off the board. */
  @action lift(piece: JigsawPiece): void {
    piece.place = undefined;
    this.settle();
  }

  /** The piece lands where it may. Those that it covers go back to the tray. */
  @action drop(piece: JigsawPiece, place: BoardPosition): void {
    const { cells, cols } = this.board;
    const covered = new Set(coveredCells(piece.shape, place, cols).map((index) => cells[index]?.count));
    for (const other of this.pieces) if (covered.has(other.number)) other.place = undefined;
    piece.place = place;
    this.latest = piece;
    this.step += 1;
    this.settle();
  }

  /** What lies wrong goes back, and the first piece of the tray is set where it belongs, for good. */
  @action hint(): JigsawPiece | undefined {
    for (const piece of this.pieces) if (!piece.isRight) piece.place = undefined;
    const next = this.pieces.find((piece) => !piece.place);
    if (!next) return undefined;
    this.hintList = [...this.hintList, next.number];
    this.drop(next, next.target);
    return next;
  }

  /** All pieces go back to the tray, except those that hints have fixed. */
  @action restart(): void {
    for (const piece of this.pieces) if (!this.isHinted(piece)) piece.place = undefined;
    this.settle();
  }

  /** The level as it would be taken up again. */
  save(): CasualGameData | undefined {
    return (
      this.level && {
        ...this.level,
        currentBoardData: this.board.cells,
        currentCandidateList: this.pieces.map(String),
        currentHintList: this.hintList,
      }
    );
  }

  private isHinted({ number }: JigsawPiece): boolean {
    return this.hintList.includes(number);
  }

  private settle(): void {
    this.isOver = this.pieces.every(({ place }) => place);
    if (this.isOver) this.host.didWin?.();
    else this.host.didSettle?.();
  }
}

/** The least row and the least column of cells that are written "row_column". */
function cornerOf(targets: readonly string[]): BoardPosition {
  const cells = targets.map((target) => target.split("_").map(Number));
  return {
    row: Math.min(...cells.map(([row = 0]) => row)),
    col: Math.min(...cells.map(([, col = 0]) => col)),
  };
}
