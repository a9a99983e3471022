import {
  array,
  type InferOutput,
  length,
  maxValue,
  minValue,
  nullish,
  object,
  pipe,
  readonly,
  string,
  transform,
} from "valibot";
import { whole } from "../../base/number-schemas";
import { currentGameName } from "../../storage/preference-keys";
import { storedKey } from "../../storage/stored-key";
import { BlockData } from "./block-data";
import { boardSize, emptyBoard } from "./board-cells";

/** No game reaches more, and rounds are counted one by one. */
const highestCount = 1e9;
const count = nullish(pipe(whole, minValue(0), maxValue(highestCount)), 0);
const board = pipe(
  array(pipe(string(), transform(BlockData.fromString))),
  length(boardSize * boardSize),
  readonly(),
);

/** An unfinished classic game. A single unreadable cell makes the whole record unreadable. */
const gameData = object({
  id: string(),
  difficulty: whole,
  baseBoardData: board,
  currentBoardData: board,
  score: count,
  step: count,
  rotatePropertyUsedCount: count,
  refreshPropertyUsedCount: count,
  /** How often each cell was wiped. */
  wipeBoardData: pipe(
    nullish(array(whole), () => emptyBoard.map(() => 0)),
    readonly(),
  ),
  /** The pieces of the tray's slots in their saved form. */
  currentCandidateList: pipe(nullish(array(string()), []), readonly()),
  /** The dealer's progress in its sequence of puzzles. */
  puzzleStageAmount: count,
});

export type GameData = InferOutput<typeof gameData>;

export const currentGame = {
  ...storedKey(currentGameName, gameData),
  damage: "load currentGame error",
};

export const emptyGame: GameData = {
  id: "0",
  difficulty: 1,
  baseBoardData: emptyBoard,
  currentBoardData: emptyBoard,
  score: 0,
  step: 0,
  rotatePropertyUsedCount: 0,
  refreshPropertyUsedCount: 0,
  wipeBoardData: emptyBoard.map(() => 0),
  currentCandidateList: [],
  puzzleStageAmount: 0,
};
