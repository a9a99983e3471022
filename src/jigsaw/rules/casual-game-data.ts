import {
  array,
  check,
  type InferOutput,
  minLength,
  nullish,
  object,
  picklist,
  pipe,
  readonly,
  regex,
  string,
  transform,
} from "valibot";
import { positive, whole } from "../../base/number-schemas";
import { BlockData } from "../../puzzle/rules/block-data";
import { storedKey } from "../../storage/stored-key";
import { readPiece } from "./saved-piece";

/** The count of a cell outside the picture, where nothing can be placed. */
export const wall = 99;

const board = pipe(array(pipe(string(), transform(BlockData.fromString))), readonly());

const cellName = pipe(string(), regex(/^\d+_\d+$/));

/**
 * A jigsaw level and the player's progress in it. The count of a piece's cells is the piece's number. Pieces of square
 * levels have a colour each; pictures are cut from a silhouette.
 */
const casualGameData = pipe(
  object({
    /** The id of a square level is its solved board; that of a picture level is "jigsaw_" and a number. */
    id: string(),
    baseBoardData: board,
    currentBoardData: board,
    rows: positive,
    cols: positive,
    /** The level's pieces in their saved form. */
    currentCandidateList: pipe(array(string()), readonly()),
    /** The numbers of the pieces that hints have fixed. */
    currentHintList: pipe(array(whole), readonly()),
    score: nullish(whole, 0),
    /** Cells of the board, "row_column", for each piece: its corner belongs at the lowest row and column. */
    currentCandidateMatchBlock: pipe(array(pipe(array(cellName), minLength(1), readonly())), readonly()),
    gameType: nullish(picklist(["square", "animal"]), "square"),
    /** The key of the level's picture. */
    bjAssetKey: nullish(string(), null),
  }),
  check(
    (data) =>
      data.baseBoardData.length === data.rows * data.cols &&
      data.currentCandidateList.length === data.currentCandidateMatchBlock.length,
    "Board or pieces of another size",
  ),
  check(
    ({ currentCandidateList, rows, cols }) =>
      currentCandidateList.every((text) => {
        const { shape, place } = readPiece(text);
        return !place || (place.row + shape.rows <= rows && place.col + shape.cols <= cols);
      }),
    "A piece beside the board",
  ),
);

export type CasualGameData = InferOutput<typeof casualGameData>;

export const currentCasualGame = storedKey("current_casual_game_v1", casualGameData);
