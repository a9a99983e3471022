import packs from "../activity-packs.json";
import { guideActivityId } from "./activity";
import { getIndex, oneWeek } from "./activity-cursor";

/** They are numbered in the order of their turns. */
const ids = Object.keys(packs).filter((id) => id !== guideActivityId);

interface Running {
  readonly id: string;
  readonly finishedGroups: number;
}

/** The activities that give the player's next trophies, the nearest first. New players begin with the guide. */
export function trophiesToCome(now: number, running?: Running): string[] {
  const index = getIndex(oneWeek, now);
  const first = running?.id ?? guideActivityId;
  const coming = new Set([first, ...ids.slice(index), ...ids.slice(0, index)]);
  // The first finished group has earned it.
  if (running && running.finishedGroups > 0) coming.delete(first);
  return [...coming];
}
