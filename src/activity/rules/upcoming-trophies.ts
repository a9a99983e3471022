import packs from "../activity-packs.json";
import { guideActivityId } from "./activity";
import { getIndex, oneWeek } from "./activity-cursor";

/** Object keys that are numbers are sorted, which is the order of the activities' turns. */
const ids = Object.keys(packs).filter((id) => id !== guideActivityId);

interface Running {
  readonly id: string;
  readonly finishedGroups: number;
}

/** The activities that give the player's next trophies, the earliest first. New players start with the guide. */
export function upcomingTrophies(now: number, running?: Running): string[] {
  const index = getIndex(oneWeek, now);
  const first = running?.id ?? guideActivityId;
  const coming = new Set([first, ...ids.slice(index), ...ids.slice(0, index)]);
  // The trophy is earned with the first finished group.
  if (running && running.finishedGroups > 0) coming.delete(first);
  return [...coming];
}
