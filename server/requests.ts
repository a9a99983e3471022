import {
  array,
  check,
  maxLength,
  maxValue,
  minLength,
  minValue,
  object,
  optional,
  pipe,
  string,
  toNumber,
  transform,
  union,
} from "valibot";
import {
  anonymousLoginReqBodySchema,
  deviceInfoSchema,
  type LbUserInfo,
  uploadScoreRequestSchema,
} from "../src/backend/records";
import { whole } from "../src/base/number-schemas";

/** Far above any score that players reach. */
const highestScore = 10_000_000;
/** The game asks for six: the world's and a country's, each for three periods. */
const mostBoards = 12;

export const loginSchema = object({
  ...anonymousLoginReqBodySchema.entries,
  secret: pipe(string(), minLength(1), maxLength(200)),
});

/** A usual description takes about 600 bytes. */
export const deviceSchema = pipe(
  deviceInfoSchema,
  check(
    (device) => Buffer.byteLength(JSON.stringify(device)) <= 2000,
    "The description of the device is too long",
  ),
);

const isScore = (score: number): boolean => Number.isInteger(score) && score >= 0 && score <= highestScore;

/** Limits the size of profiles, since other players download them. */
function isWithinLimits({ lInfo: { level, cups }, attr, ...texts }: LbUserInfo): boolean {
  return (
    Object.values(texts).every((text) => text.length <= 100) &&
    [level, cups, attr].every((value) => value >= 0 && value <= 1e9)
  );
}

export const uploadSchema = pipe(
  uploadScoreRequestSchema,
  check(({ boardList, scoreList }) => boardList.length === scoreList.length, "Each board needs one score"),
  check(
    ({ boardList }) => boardList.length > 0 && boardList.length <= mostBoards,
    "Too few or too many boards",
  ),
  check(({ scoreList }) => scoreList.every(isScore), "No game can reach this score"),
  check(({ info }) => !info || isWithinLimits(info), "The profile is too large"),
);

/** A list with one item arrives as a plain string. */
const boardList = pipe(
  union([
    array(string()),
    pipe(
      string(),
      transform((board) => [board]),
    ),
  ]),
  maxLength(mostBoards),
);
const numeral = (fallback: string) => pipe(optional(string(), fallback), toNumber(), whole, minValue(1));

export const countSchema = object({ boardList });
export const listSchema = object({
  boardList,
  minRank: numeral("1"),
  count: pipe(numeral("100"), maxValue(100)),
});
