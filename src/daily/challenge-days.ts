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

/** Entry by entry, so that one that can't be read costs no other. */
export const storedCalendar = storedKey("challenge_calendar_event", array(unknown()), []);

/** Entries that this version can't read stay as they are: another one may. */
export function readCalendar(entries: readonly unknown[]) {
  const read = entries.map((entry) => ({ entry, result: safeParse(calendarEventSchema, entry) }));
  return {
    events: read.flatMap(({ result }) => (result.success ? result.output : [])),
    unreadable: read.filter(({ result }) => !result.success).map(({ entry }) => entry),
  };
}

/** The days on which the challenge was won, by their texts. */
export const finishedDays = (events: readonly ChallengeCalendarGameEvent[]): ReadonlySet<string> =>
  new Set(events.filter(({ list }) => list.includes(finished)).map(({ date }) => date));

export const finishedDay = (date: string): ChallengeCalendarGameEvent => ({
  milliseconds: null,
  date,
  list: [finished],
});
