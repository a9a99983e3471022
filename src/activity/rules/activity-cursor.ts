import { day } from "../../base/clock";
import { guideActivityId } from "./activity";
import type { ActivityGameState } from "./activity-game-state";

/** The first slot begins at this local midnight. */
const activityBirthday = new Date(2023, 0, 1).getTime();

/** The number of activities that take turns from a slot on. */
interface Rotation {
  readonly firstSlot: number;
  readonly activityCount: number;
}

/** Cuts time into slots of whole days, each of exactly 24 hours, and gives each slot the next activity. */
export interface ActivityCursor {
  readonly daysPerActivity: number;
  readonly rotations: readonly [Rotation, ...Rotation[]];
}

/**
 * To add an activity, add a rotation with the new number, starting at the first slot of the current round. The activity
 * then comes at the end of that round, and no earlier week changes. `npm run activities` prints the line.
 */
export const oneWeek: ActivityCursor = {
  daysPerActivity: 7,
  rotations: [{ firstSlot: 0, activityCount: 52 }],
};

/** The calendar from before activities changed every week. */
const legacyCursor: ActivityCursor = {
  daysPerActivity: 14,
  rotations: [{ firstSlot: 0, activityCount: 40 }],
};

/** The number of the current slot; negative before the first one. */
export const getOffset = ({ daysPerActivity }: ActivityCursor, now: number): number =>
  Math.floor((now - activityBirthday) / (daysPerActivity * day));

/** The index of the current slot's activity. */
export function getIndex(cursor: ActivityCursor, now: number): number {
  const offset = getOffset(cursor, now);
  const [first] = cursor.rotations;
  const { activityCount, firstSlot } =
    cursor.rotations.findLast((rotation) => rotation.firstSlot <= offset) ?? first;
  return (((offset - firstSlot) % activityCount) + activityCount) % activityCount;
}

/** When the current slot ends. With a clock before the first slot, the end must still be in the future. */
export function getEndDate(cursor: ActivityCursor, now: number): number {
  const offset = getOffset(cursor, now);
  const slot = offset < 0 ? getIndex(cursor, now) : offset;
  return activityBirthday + (slot + 1) * cursor.daysPerActivity * day;
}

/** Players in the middle of an activity of the old calendar keep that calendar until the activity is over. */
export function cursorFor(
  saved: ActivityGameState | undefined,
  activityIds: readonly string[],
  now: number,
): ActivityCursor {
  const isLegacy =
    saved !== undefined &&
    saved.activityId !== guideActivityId &&
    activityIds.indexOf(saved.activityId) === getIndex(legacyCursor, now);
  return isLegacy ? legacyCursor : oneWeek;
}
