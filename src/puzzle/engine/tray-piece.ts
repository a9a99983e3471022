import { observable, observableRef } from "mobx";
import type { BoardCells } from "../rules/board-cells";
import { getMatched } from "../rules/board-helper";
import { CandidateData } from "../rules/candidate-data";

/** The slot at the tray's end, where the player can keep one piece for later. */
export const holderSlot = 3;

/** The saved form of a slot without a piece. */
export const emptySlot = "0-1";

/** A piece that the player has been dealt: its current shape, and the one that was dealt. */
export class TrayPiece {
  @observableRef accessor shape: CandidateData;
  /** Whether it was placed, or moved to the holder slot. */
  @observable accessor used = false;
  /** Whether it fits nowhere on the board in its current rotation. */
  @observable accessor disabled = false;

  constructor(
    readonly slot: number,
    public dealt: CandidateData,
    /** The piece in its previous slot, from which the player moved it here. */
    readonly former?: TrayPiece,
  ) {
    this.shape = dealt;
  }

  /** Rotated pieces are saved as they were dealt. */
  static fromString(slot: number, text: string): TrayPiece {
    const [mark, shape = ""] = text.split("-");
    const piece = new TrayPiece(slot, CandidateData.fromString(shape));
    piece.used = mark === "0";
    return piece;
  }

  toString(): string {
    return `${this.used ? 0 : 1}-${this.dealt}`;
  }

  get isTurned(): boolean {
    return !this.shape.equals(this.dealt);
  }

  /** Whether it was dealt without a style of its own. */
  get isPlain(): boolean {
    return this.dealt.cells.every((cell) => cell.extra === 0);
  }

  turnBack(): void {
    this.shape = this.dealt;
  }

  restyle(style: number): void {
    this.dealt = this.dealt.changeBlockStyle(style);
    this.shape = this.shape.changeBlockStyle(style);
  }

  /** Whether it doesn't fit now, but would after a rotation. */
  canRotate(board: BoardCells): boolean {
    if (this.used || !this.disabled || !this.shape.canRotate) return false;
    let turned = this.shape;
    for (let quarter = 1; quarter <= 3; quarter++) {
      turned = turned.rotate();
      if (getMatched(board, turned, 1).length > 0) return true;
    }
    return false;
  }
}
