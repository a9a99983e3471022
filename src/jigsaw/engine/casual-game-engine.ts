import { action, observable, observableRef } from "mobx";
import type { BoardPosition } from "../../puzzle/rules/board-cells";
import type { CasualGameData } from "../rules/casual-game-data";
import { blockJigsawCanMatch, coveredCells, type JigsawBoard } from "../rules/landing";
import type { JigsawPiece } from "./jigsaw-piece";
import { LevelInPlay, type LevelPlace } from "./level-in-play";

/** What the engine tells the owner of the level. */
export interface CasualGameHost {
  /** Pieces were placed, picked up or sent back: time to save the level. */
  didSettle?(): void;
  /** Every piece is on the board. */
  didWin?(): void;
}

const noBoard: JigsawBoard = { rows: 0, cols: 0, cells: [], hintList: [] };

/** The rules of a running jigsaw level: everything that moves its pieces. It draws nothing and stores nothing. */
export class CasualGameEngine {
  /** `undefined` until a level has started. */
  @observableRef accessor level: LevelInPlay | undefined;
  /** How many pieces have been placed since the level was started or continued. */
  @observable accessor step = 0;
  @observable accessor isOver = false;
  /** The piece that was placed last. */
  latest: JigsawPiece | undefined;

  constructor(
    private readonly host: CasualGameHost,
    /** Returns the block style for the next piece of a square level. */
    private readonly nextStyle: () => number,
  ) {}

  get pieces(): readonly JigsawPiece[] {
    return this.level?.pieces ?? [];
  }

  get board(): JigsawBoard {
    return this.level?.board ?? noBoard;
  }

  /** `undefined` or `null` in a square level. */
  get pictureKey(): string | null | undefined {
    return this.level?.pictureKey;
  }

  /** Starts a new level, or continues a saved one. */
  @action start(data: CasualGameData, place: LevelPlace = {}): void {
    const level = new LevelInPlay(data, place);
    this.level = level;
    this.isOver = false;
    this.step = 0;
    this.latest = undefined;
    if (level.pieces.every(({ shape }) => shape.cells.every((cell) => cell.extra === 0))) {
      for (const piece of level.pieces) piece.shape = piece.shape.changeBlockStyle(this.nextStyle());
    }
    this.settle();
  }

  /** The piece that can be picked up from a cell of the board. */
  pieceAt({ row, col }: BoardPosition): JigsawPiece | undefined {
    return this.pieces.find(
      (piece) =>
        piece.place &&
        !this.isHinted(piece) &&
        piece.shape.getAValue(row - piece.place.row, col - piece.place.col).isFilled,
    );
  }

  canDrop({ shape, target }: JigsawPiece, place: BoardPosition): boolean {
    if (this.level?.isGuideLevel && (place.row !== target.row || place.col !== target.col)) return false;
    return blockJigsawCanMatch(this.board, shape, place);
  }

  /** Takes a piece off the board. */
  @action lift(piece: JigsawPiece): void {
    piece.place = undefined;
    this.settle();
  }

  /** Places a piece where it is allowed. Pieces that it covers go back to the tray. */
  @action drop(piece: JigsawPiece, place: BoardPosition): void {
    const { cells, cols } = this.board;
    const covered = new Set(coveredCells(piece.shape, place, cols).map((index) => cells[index]?.count));
    for (const other of this.pieces) if (covered.has(other.number)) other.place = undefined;
    piece.place = place;
    this.latest = piece;
    this.step += 1;
    this.settle();
  }

  /** Sends misplaced pieces back, and fixes the first piece of the tray where it belongs. */
  @action hint(): JigsawPiece | undefined {
    for (const piece of this.pieces) if (!piece.isInPlace) piece.place = undefined;
    const next = this.pieces.find((piece) => !piece.place);
    if (!next) return undefined;
    this.level?.fix(next);
    this.drop(next, next.target);
    return next;
  }

  /** Sends all pieces back to the tray, except those that hints have fixed. */
  @action restart(): void {
    for (const piece of this.pieces) if (!this.isHinted(piece)) piece.place = undefined;
    this.settle();
  }

  /** Returns the level in the form in which it can be continued. */
  save(): CasualGameData | undefined {
    return this.level?.save();
  }

  private isHinted({ number }: JigsawPiece): boolean {
    return this.board.hintList.includes(number);
  }

  private settle(): void {
    this.isOver = this.pieces.every(({ place }) => place);
    if (!this.isOver) {
      this.host.didSettle?.();
      return;
    }
    if (this.pictureKey && this.latest) this.level?.colourLike(this.latest);
    this.host.didWin?.();
  }
}
