import { day } from "../../base/clock";
import { guideActivityId } from "./activity";
import type { ActivityGameState } from "./activity-game-state";

/** The first slot begins at this local midnight. */
const activityBirthday = new Date(2023, 0, 1).getTime();

/** From its first slot on, so many activities take turns. */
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
 * Who adds an activity adds a rotation that counts it, from the first slot of the running round on: it comes when that
 * round ends, and until then everybody's weeks stay as they are. `npm run activities` prints the line.
 */
export const oneWeek: ActivityCursor = {
  daysPerActivity: 7,
  rotations: [{ firstSlot: 0, activityCount: 52 }],
};

/** How activities followed each other before they changed every week. */
const legacyCursor: ActivityCursor = {
  daysPerActivity: 14,
  rotations: [{ firstSlot: 0, activityCount: 40 }],
};

/** The number of the slot, below 0 before the first one. */
export const getOffset = ({ daysPerActivity }: ActivityCursor, now: number): number =>
  Math.floor((now - activityBirthday) / (daysPerActivity * day));

/** Which activity has the slot. */
export function getIndex(cursor: ActivityCursor, now: number): number {
  const offset = getOffset(cursor, now);
  const [first] = cursor.rotations;
  const { activityCount, firstSlot } =
    cursor.rotations.findLast((rotation) => rotation.firstSlot <= offset) ?? first;
  return (((offset - firstSlot) % activityCount) + activityCount) % activityCount;
}

/** When the slot ends. A clock that is far behind must not end it over and over. */
export function getEndDate(cursor: ActivityCursor, now: number): number {
  const offset = getOffset(cursor, now);
  const slot = offset < 0 ? getIndex(cursor, now) : offset;
  return activityBirthday + (slot + 1) * cursor.daysPerActivity * day;
}

/** Who is in the middle of an activity of the old calendar keeps that until it is over. */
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
