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

// The data exchanged between the game and its server. Missing fields get their defaults.

const text = optional(string(), "");
const wholeOrNone = optional(whole, 0);

export const anonymousLoginReqBodySchema = object({ secret: string() });

/** The account as returned by the login and stored on the device. */
export const userInfoSchema = object({
  /** The player's id on every leaderboard. */
  uid: text,
  /** Whether this login has created the account. */
  new: optional(boolean(), false),
  token: text,
  firebaseToken: text,
  createdAtTimestamp: wholeOrNone,
  /** The push token that the device was last registered with. Only set by the game, never by the server. */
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

/** The player's public profile, shown with a score. */
const lbUserInfoSchema = object({
  name: text,
  /** The country's two lower-case letters, if the device reports one. */
  cc: text,
  /** The avatar's key. */
  avt: text,
  /** 10 if debug mode was on. */
  attr: wholeOrNone,
  ver: text,
  lInfo: object({ level: optional(number(), 0), cups: wholeOrNone }),
});
export type LbUserInfo = InferOutput<typeof lbUserInfoSchema>;

/** A profile is sent as JSON text; an empty text stands for none. */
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
  /** 1 is the best, -1 means unknown. */
  rank: optional(whole, -1),
  score: whole,
  info,
});
export type RankData = InferOutput<typeof rankDataSchema>;

export const uploadScoreRequestSchema = object({
  boardList: array(string()),
  /** One score for each board. */
  scoreList: array(number()),
  /** Set to leave the scores unchanged and only update the profile. */
  delta: boolean(),
  info,
});

/** The server's answers, by board. */
export const userCountsSchema = record(string(), whole);
export const uploadedScoresSchema = record(string(), rankDataSchema);
export const rankListsSchema = record(string(), array(unknown()));
export const rankListSchema = array(rankDataSchema);
