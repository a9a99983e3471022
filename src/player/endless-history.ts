import { type InferOutput, number, object, optional, string } from "valibot";
import { DateTimeUtils, DateUtil, type Moment } from "../base/calendar";
import type { BestScoreType } from "../storage/preference-operations";

const scoreHistory = object({
  /** The day on which the score was reached, as in "2026-12-26". */
  startTime: optional(string(), ""),
  /** 0 if there is none. */
  score: optional(number(), 0),
});
const none: InferOutput<typeof scoreHistory> = { startTime: "", score: 0 };

export const endlessHistorySchema = object({
  week: optional(scoreHistory, none),
  month: optional(scoreHistory, none),
  highest: optional(scoreHistory, none),
});

/** The player's best endless scores of this week, of this month and of all time. */
export type EndlessHistory = InferOutput<typeof endlessHistorySchema>;

export const emptyHistory: EndlessHistory = { week: none, month: none, highest: none };

const midnight = (day: string): Date => new Date(`${day}T00:00`);

/** Drops the bests whose week or month is over. */
export const checkHistory = ({ week, month, highest }: EndlessHistory, now: Moment): EndlessHistory => ({
  week: DateUtil.isSameWeek(midnight(week.startTime), now) ? week : none,
  month: DateUtil.isSameMonth(midnight(month.startTime), now) ? month : none,
  highest,
});

export function updateByScore(history: EndlessHistory, score: number, now: Moment): EndlessHistory {
  const { week, month, highest } = checkHistory(history, now);
  const reached = { startTime: DateTimeUtils.yyyyMMddDateFormat(now), score };
  const better = (best: typeof reached) => (score > best.score ? reached : best);
  return { week: better(week), month: better(month), highest: better(highest) };
}

/** In ascending order: the week's best is never higher than the month's. */
const periods = ["week", "month", "highest"] as const;

/** The lowest best that a running game hasn't passed yet; `undefined` if it has passed them all. */
export function getShowedHistory(history: EndlessHistory, score: number): keyof EndlessHistory | undefined {
  const { week, highest } = history;
  // If one score is the best of all three periods, it counts as the best of all time.
  const candidates = week.score === highest.score ? (["highest"] as const) : periods;
  return candidates.find((period) => history[period].score > 0 && history[period].score >= score);
}

/** The highest best that a running game has passed. */
export function getBeatenBest(history: EndlessHistory, score: number): BestScoreType | undefined {
  const isBeaten = (best: { score: number }) => best.score > 0 && best.score < score;
  if (isBeaten(history.highest)) return "total";
  if (isBeaten(history.month)) return "monthly";
  return isBeaten(history.week) ? "weekly" : undefined;
}
