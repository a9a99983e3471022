import { action, observable, observableRef } from "mobx";
import type { BoardPosition } from "../../puzzle/rules/board-cells";
import type { CasualGameData } from "../rules/casual-game-data";
import { blockJigsawCanMatch, coveredCells, type JigsawBoard } from "../rules/landing";
import type { JigsawPiece } from "./jigsaw-piece";
import { LevelInPlay, type LevelPlace } from "./level-in-play";

/** What the engine tells whoever runs the level. */
export interface CasualGameHost {
  /** A piece was placed or taken up, or pieces went back: this is what to save. */
  didSettle?(): void;
  /** Every piece lies on the board. */
  didWin?(): void;
}

const noBoard: JigsawBoard = { rows: 0, cols: 0, cells: [], hintList: [] };

/** The rules of a running jigsaw level: whatever moves its pieces. It draws nothing and stores nothing. */
export class CasualGameEngine {
  /** Nothing until one is begun. */
  @observableRef accessor level: LevelInPlay | undefined;
  /** Pieces placed since the level was begun or taken up. */
  @observable accessor step = 0;
  @observable accessor isOver = false;
  /** The piece that was placed last. */
  latest: JigsawPiece | undefined;

  constructor(
    private readonly host: CasualGameHost,
    /** The block style in which the next piece of a square level comes. */
    private readonly nextStyle: () => number,
  ) {}

  get pieces(): readonly JigsawPiece[] {
    return this.level?.pieces ?? [];
  }

  get board(): JigsawBoard {
    return this.level?.board ?? noBoard;
  }

  /** Nothing in a square level. */
  get pictureKey(): string | null | undefined {
    return this.level?.pictureKey;
  }

  /** Begins a level, or takes it up where it was left. */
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
    if (this.level?.isGuideLevel && (place.row !== target.row || place.col !== target.col)) return false;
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
    this.level?.fix(next);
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
