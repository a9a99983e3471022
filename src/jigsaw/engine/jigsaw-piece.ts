import { observableRef } from "mobx";
import type { BoardPosition } from "../../puzzle/rules/board-cells";
import type { CandidateData } from "../../puzzle/rules/candidate-data";
import { numberOf, readPiece, writePiece } from "../rules/saved-piece";

/** A piece of a level. It is either on the board or in the tray. */
export class JigsawPiece {
  @observableRef accessor shape: CandidateData;
  /** The board's cell under its upper left corner; `undefined` in the tray. */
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

  get isInPlace(): boolean {
    return this.place?.row === this.target.row && this.place.col === this.target.col;
  }

  toString(): string {
    return writePiece(this);
  }
}
