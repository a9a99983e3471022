import { observable, observableRef } from "mobx";
import type { BoardCells } from "../rules/board-cells";
import { getMatched } from "../rules/board-helper";
import { CandidateData } from "../rules/candidate-data";

/** The slot at the tray's end, where the player may keep one piece for later. */
export const holderSlot = 3;

/** How a slot without a piece is saved. */
export const emptySlot = "0-1";

/** A piece that the player has been dealt: its shape as it lies now, and as it was dealt. */
export class TrayPiece {
  @observableRef accessor shape: CandidateData;
  /** Placed, or moved to the holder slot. */
  @observable accessor used = false;
  /** It fits nowhere on the board as it lies. */
  @observable accessor disabled = false;

  constructor(
    readonly slot: number,
    public dealt: CandidateData,
    /** What it was before the player moved it to this slot. */
    readonly former?: TrayPiece,
  ) {
    this.shape = dealt;
  }

  /** Turned pieces are saved as they were dealt. */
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

  /** It was dealt without a style of its own. */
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

  /** Whether it would fit after a turn, where it doesn't as it lies. */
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
