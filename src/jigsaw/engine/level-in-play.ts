import { action, computed, observableRef } from "mobx";
import type { BoardPosition } from "../../puzzle/rules/board-cells";
import type { CasualGameData } from "../rules/casual-game-data";
import { coveredCells, type JigsawBoard } from "../rules/landing";
import { JigsawPiece } from "./jigsaw-piece";

export interface LevelPlace {
  /** The level's position in the catalogue, counted from 0. */
  readonly index?: number;
  /** In a player's first levels, pieces can only be placed where they belong. */
  readonly isGuideLevel?: boolean;
}

/**
 * A started level: its pieces, and where they are. The canvas keeps its own reference to the level that it shows, since
 * the engine may be at the next one long before that is visible.
 */
export class LevelInPlay {
  readonly index: number;
  readonly isGuideLevel: boolean;
  readonly pieces: readonly JigsawPiece[];
  /** The numbers of the pieces that hints have fixed. */
  @observableRef private accessor hintList: readonly number[];

  constructor(
    private readonly data: CasualGameData,
    { index = 0, isGuideLevel = false }: LevelPlace,
  ) {
    this.index = index;
    this.isGuideLevel = isGuideLevel;
    const { currentCandidateList, currentCandidateMatchBlock, currentHintList } = data;
    this.hintList = currentHintList;
    this.pieces = currentCandidateList.map(
      (text, index) => new JigsawPiece(index, text, cornerOf(currentCandidateMatchBlock[index] ?? [])),
    );
    for (const piece of this.pieces) {
      if (currentHintList.includes(piece.number)) piece.place = piece.target;
    }
  }

  /** The walls, and the pieces on the board. */
  @computed get board(): JigsawBoard {
    const { rows, cols, baseBoardData } = this.data;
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

  /** `null` in a square level. */
  get pictureKey(): string | null {
    return this.data.bjAssetKey;
  }

  /** Marks a piece as placed by a hint, so that it can't be moved any more. */
  @action fix({ number }: JigsawPiece): void {
    this.hintList = [...this.hintList, number];
  }

  /** Gives the whole picture the colour of one of its pieces. */
  @action colourLike({ shape }: JigsawPiece): void {
    const style = shape.cells.find((cell) => cell.isFilled)?.extra ?? 1;
    for (const piece of this.pieces) piece.shape = piece.shape.changeBlockStyle(style);
  }

  /** Returns the level in the form in which it can be continued. */
  save(): CasualGameData {
    return {
      ...this.data,
      currentBoardData: this.board.cells,
      currentCandidateList: this.pieces.map(String),
      currentHintList: this.hintList,
    };
  }
}

/** The lowest row and the lowest column of cells in the form "row_column". */
function cornerOf(targets: readonly string[]): BoardPosition {
  const cells = targets.map((target) => target.split("_").map(Number));
  return {
    row: Math.min(...cells.map(([row = 0]) => row)),
    col: Math.min(...cells.map(([, col = 0]) => col)),
  };
}
