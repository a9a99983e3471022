import { array, type InferOutput, nullish, object, string, unknown } from "valibot";
import { whole } from "../../base/number-schemas";
import { storedKey } from "../../storage/stored-key";
import { type GameDailyChallengeConfig, getCompletedIcons } from "./game-daily-challenge-config";

const finished = "daily_challenge";

/** What happened on one calendar day. */
export const calendarEventSchema = object({
  milliseconds: nullish(whole, null),
  /** As in "2024-05-07". */
  date: string(),
  list: array(string()),
});
export type ChallengeCalendarGameEvent = InferOutput<typeof calendarEventSchema>;

/** The pictures that a month has earned. */
export interface ChallengeRewardEvent {
  /** As in "2024-05". */
  readonly dateTimeOfYearMonth: string;
  readonly list: readonly string[];
  /** The month's finished days. */
  readonly count: number;
}

/** Entry by entry, so that one that can't be read costs no other. */
export const storedCalendar = storedKey("challenge_calendar_event", array(unknown()), []);

/** The days on which the challenge was won, by their texts. */
export const finishedDays = (events: readonly ChallengeCalendarGameEvent[]): ReadonlySet<string> =>
  new Set(events.filter(({ list }) => list.includes(finished)).map(({ date }) => date));

export const finishedDay = (date: string): ChallengeCalendarGameEvent => ({
  milliseconds: null,
  date,
  list: [finished],
});

/** For a month as in "2024-05". */
export const countOfMonth = (days: ReadonlySet<string>, month: string): number =>
  [...days].filter((day) => day.startsWith(month)).length;

/** Every month with finished days, the latest first. */
export function monthRewards(
  days: ReadonlySet<string>,
  config: GameDailyChallengeConfig,
): ChallengeRewardEvent[] {
  const months = [...new Set([...days].map((day) => day.slice(0, 7)))].sort().reverse();
  return months.map((month) => {
    const count = countOfMonth(days, month);
    const list = getCompletedIcons(config, Number(month.slice(5)), count);
    return { dateTimeOfYearMonth: month, list, count };
  });
}
