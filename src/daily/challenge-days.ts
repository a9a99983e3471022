import { array, type InferOutput, nullish, object, safeParse, string, unknown } from "valibot";
import { whole } from "../base/number-schemas";
import { storedKey } from "../storage/stored-key";

const finished = "daily_challenge";

/** What happened on one calendar day. */
const calendarEventSchema = object({
  milliseconds: nullish(whole, null),
  /** As in "2024-05-07". */
  date: string(),
  list: array(string()),
});
export type ChallengeCalendarGameEvent = InferOutput<typeof calendarEventSchema>;

/** Entries are parsed one by one, so that an unreadable one doesn't affect the others. */
export const storedCalendar = storedKey("challenge_calendar_event", array(unknown()), []);

/** Also returns the entries that this version can't read, to be stored again: another version may read them. */
export function readCalendar(entries: readonly unknown[]) {
  const read = entries.map((entry) => ({ entry, result: safeParse(calendarEventSchema, entry) }));
  return {
    events: read.flatMap(({ result }) => (result.success ? result.output : [])),
    unreadable: read.filter(({ result }) => !result.success).map(({ entry }) => entry),
  };
}

/** The dates on which the challenge was won. */
export const finishedDays = (events: readonly ChallengeCalendarGameEvent[]): ReadonlySet<string> =>
  new Set(events.filter(({ list }) => list.includes(finished)).map(({ date }) => date));

export const finishedDay = (date: string): ChallengeCalendarGameEvent => ({
  milliseconds: null,
  date,
  list: [finished],
});
