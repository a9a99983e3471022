import {
  array,
  check,
  type InferOutput,
  minLength,
  object,
  optional,
  picklist,
  pipe,
  record,
  regex,
  string,
} from "valibot";
import { count, positive, whole } from "../../base/number-schemas";
import { BlockData } from "../../puzzle/rules/block-data";
import { type BoardCells, emptyBoard } from "../../puzzle/rules/board-cells";

export const levelType = picklist(["score", "collection", "jigsaw"]);

const level = object({
  type: levelType,
  /** For a jigsaw level, its id in the jigsaw mode. */
  levelId: string(),
  /** The cells that are filled at the start, by their index on the board. */
  board: record(pipe(string(), regex(/^\d\d?$/)), string()),
  /** The score that wins a score level. */
  score: optional(positive),
  /** How many of each item win a collection level. */
  collections: optional(array(object({ id: whole, total: positive }))),
});

/** An activity's levels are in groups. The plant grows with each finished group. */
export const activity = pipe(
  object({
    id: string(),
    /** Where each group starts, in rising order. */
    groupIndices: pipe(array(count), minLength(1)),
    levels: pipe(array(level), minLength(1)),
  }),
  check(
    ({ groupIndices, levels }) =>
      groupIndices[0] === 0 &&
      groupIndices.every((start, group) => start < (groupIndices[group + 1] ?? levels.length)),
    "Groups without levels",
  ),
);

export type BALevelType = InferOutput<typeof levelType>;
export type BALevel = InferOutput<typeof level>;
export type BAActivity = InferOutput<typeof activity>;

/** The activity with which all new players start, whatever the week. */
export const guideActivityId = "41";

export const startBoard = ({ board }: BALevel): BoardCells =>
  emptyBoard.map((empty, index) => {
    const text = board[index];
    return text ? BlockData.fromString(text) : empty;
  });

export interface ActivityLevelState {
  /** The number of the group, from 1. After the last level, it is one more than there are groups. */
  readonly groupLevel: number;
  /** How many levels the group has. */
  readonly total: number;
  /** How many of them are finished. */
  readonly index: number;
  /** `undefined` once all levels are finished. */
  readonly level: BALevel | undefined;
}

/** A level's group, and its place in it. */
export function levelStateAt({ groupIndices, levels }: BAActivity, levelIndex: number): ActivityLevelState {
  const group = groupIndices.findLastIndex((start) => start <= levelIndex);
  const start = groupIndices[group] ?? 0;
  const total = (groupIndices[group + 1] ?? levels.length) - start;
  const level = levels[levelIndex];
  return level
    ? { groupLevel: group + 1, total, index: levelIndex - start, level }
    : { groupLevel: group + 2, total, index: total, level };
}
