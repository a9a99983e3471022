import {
  array,
  boolean,
  type InferOutput,
  literal,
  nullable,
  number,
  object,
  optional,
  parseJson,
  pipe,
  record,
  string,
  transform,
  union,
  unknown,
} from "valibot";
import { whole } from "../base/number-schemas";
import { storedKey } from "../storage/stored-key";

// What travels between the game and its server. A field that is missing reads as its default.

const text = optional(string(), "");
const wholeOrNone = optional(whole, 0);

export const anonymousLoginReqBodySchema = object({ secret: string() });

/** The account as the login answers it and the device keeps it. */
export const userInfoSchema = object({
  /** The player's id on every leaderboard. */
  uid: text,
  /** This login has made the account. */
  new: optional(boolean(), false),
  token: text,
  firebaseToken: text,
  createdAtTimestamp: wholeOrNone,
  /** The push token that the device was last registered with: only the game fills it in. */
  deviceToken: optional(nullable(string()), null),
});
export type UserInfo = InferOutput<typeof userInfoSchema>;
export const storedUserInfo = storedKey("user_info", userInfoSchema);

export const deviceInfoSchema = object({
  androidId: text,
  appIdentifier: text,
  appVersion: text,
  brand: text,
  deviceCountry: text,
  deviceId: text,
  deviceType: text,
  language: text,
  locale: text,
  model: text,
  pushType: text,
  timezone: text,
  uid: text,
  deviceToken: text,
});
export type DeviceInfo = InferOutput<typeof deviceInfoSchema>;

/** The player as others see them beside a score. */
const lbUserInfoSchema = object({
  name: text,
  /** The two small letters of the country, where the device tells one. */
  cc: text,
  /** The avatar's key. */
  avt: text,
  /** 10 while the game was being debugged. */
  attr: wholeOrNone,
  ver: text,
  lInfo: object({ level: optional(number(), 0), cups: wholeOrNone }),
});
export type LbUserInfo = InferOutput<typeof lbUserInfoSchema>;

/** A profile travels as JSON text, and none as the empty text. */
const info = optional(
  union([
    pipe(
      literal(""),
      transform(() => undefined),
    ),
    pipe(string(), parseJson(), lbUserInfoSchema),
  ]),
  "",
);

/** One entry of a leaderboard. */
const rankDataSchema = object({
  boardId: text,
  uid: text,
  /** 1 is the best, -1 an unknown one. */
  rank: optional(whole, -1),
  score: whole,
  info,
});
export type RankData = InferOutput<typeof rankDataSchema>;

export const uploadScoreRequestSchema = object({
  boardList: array(string()),
  /** One for each board. */
  scoreList: array(number()),
  /** The scores stay as they are: only the profile is new. */
  delta: boolean(),
  info,
});

/** What the server answers, by board. */
export const userCountsSchema = record(string(), whole);
export const uploadedScoresSchema = record(string(), rankDataSchema);
export const rankListsSchema = record(string(), array(unknown()));
export const rankListSchema = array(rankDataSchema);
