import { record, string } from "valibot";
import { storedKey } from "../../storage/stored-key";

/** The player's last position, in the form "activity/level/seconds since the epoch". */
export const activityLevelIndex = storedKey("activity_level_index", string());

/** The same for every run of an activity that was played, by the run's name. */
export const activityLevelIndices = storedKey("activity_level_indices", record(string(), string()), {});

export interface ActivityGameState {
  readonly activityId: string;
  readonly levelIndex: number;
  /** When it was saved, in seconds since the epoch. */
  readonly cacheSecondsFromEpoch: number | undefined;
}

export const writeGameState = (activityId: string, levelIndex: number, now: number): string =>
  `${activityId}/${levelIndex}/${Math.trunc(now / 1000)}`;

export function readGameState(text: string | undefined): ActivityGameState | undefined {
  if (!text?.includes("/")) return undefined;
  const [activityId = "", level, seconds] = text.split("/");
  return { activityId, levelIndex: countIn(level) ?? 0, cacheSecondsFromEpoch: countIn(seconds) };
}

const countIn = (text: string | undefined): number | undefined =>
  text && /^\d+$/.test(text) ? Number(text) : undefined;

/** In seconds. An older position belongs to an earlier run of the same activity. */
const lifetime = 30 * 24 * 60 * 60;

export const isRecent = ({ cacheSecondsFromEpoch }: ActivityGameState, now: number): boolean =>
  cacheSecondsFromEpoch === undefined || Math.abs(Math.trunc(now / 1000) - cacheSecondsFromEpoch) < lifetime;
