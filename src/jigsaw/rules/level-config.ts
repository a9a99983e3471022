import { array, check, type InferOutput, object, pipe, string, transform } from "valibot";
import { positive, whole } from "../../base/number-schemas";
import { decodeReadableString } from "./bit-text";

const matrixShape = pipe(
  object({ r: positive, c: positive, d: string() }),
  transform(({ r, c, d }) => ({ r, c, data: decodeReadableString(d, r * c) })),
  check(({ r, c, data }) => data.length === r * c, "Too few bits"),
);

/** A picture level in the form of the level lists. */
export const levelConfig = object({
  id: whole,
  /** The key of the level's picture. */
  maskPath: string(),
  /** 1 is a wall, 0 a cell to fill. */
  shape: matrixShape,
  candidates: array(
    object({
      id: whole,
      /** 1 is a cell of the piece. */
      shape: matrixShape,
      /** The row and column of the board where the piece's upper left corner belongs. */
      tr: whole,
      tl: whole,
    }),
  ),
});

/** A matrix of bits, row by row. */
export type MatrixShape = InferOutput<typeof matrixShape>;
export type BJLevelConfigV1 = InferOutput<typeof levelConfig>;
