import { observableRef } from "mobx";
import type { BoardPosition } from "../../puzzle/rules/board-cells";
import type { CandidateData } from "../../puzzle/rules/candidate-data";
import { numberOf, readPiece, writePiece } from "../rules/saved-piece";

/** One of a level's pieces: it lies on the board, or else in the tray. */
export class JigsawPiece {
  @observableRef accessor shape: CandidateData;
  /** The board's cell under its upper left corner. */
  @observableRef accessor place: BoardPosition | undefined;
  readonly number: number;

  constructor(
    readonly index: number,
    text: string,
    /** Where it belongs. */
    readonly target: BoardPosition,
  ) {
    const { shape, place } = readPiece(text);
    this.shape = shape;
    this.place = place;
    this.number = numberOf(shape);
  }

  get isRight(): boolean {
    return this.place?.row === this.target.row && this.place.col === this.target.col;
  }

  toString(): string {
    return writePiece(this);
  }
}
