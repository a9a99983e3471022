/*
 * Checks the calendar of activities, the parsing of activities and saved positions, the choice of
 * titles and pictures, and finally the real activity list. The calendar functions get a cursor and
 * a time as arguments, so no clock has to be faked. The small activity `twelve` goes through the
 * same schema as real ones before it is used. The last test reads its list by a relative path, so
 * it depends on the folder that the tests run in.
 */
import { readFileSync } from "node:fs";
import { parse } from "valibot";
import { expect, test } from "vitest";
import { WipedData } from "../puzzle/rules/wiped-data";
import { activity, type BAActivity, levelStateAt, startBoard } from "./rules/activity";
import {
  type ActivityCursor,
  cursorFor,
  getEndDate,
  getIndex,
  getOffset,
  oneWeek,
} from "./rules/activity-cursor";
import { readGameState } from "./rules/activity-game-state";
import { activityListPath } from "./rules/activity-list";
import { ActivityResConfig, getStuffItem, getTitleLocale } from "./rules/activity-resource-config";
import { upcomingTrophies } from "./rules/upcoming-trophies";

/**
 * Local time with months from 1, as people write them. `Date` counts months from 0, hence the
 * subtraction.
 */
const at = (year: number, month: number, ...rest: number[]) => new Date(year, month - 1, ...rest).getTime();

const weekly = (...rotations: ActivityCursor["rotations"]): ActivityCursor => ({
  daysPerActivity: 7,
  rotations,
});

// Slot 0 starts on Sunday, 1 January 2023. 29 February 2024 is 424 days later, which is slot 60,
// and 60 % 52 gives index 8. The third and fourth cases lie on both sides of a midnight between
// two weeks. A time before the calendar gets index 51 by wrapping round, and the end date that
// belongs to slot 51.
test.each([
  [at(2024, 2, 29, 12), { offset: 60, index: 8, end: at(2024, 3, 3) }],
  [at(2023, 1, 9, 10), { offset: 1, index: 1, end: at(2023, 1, 15) }],
  [at(2023, 1, 7, 23, 59), { offset: 0, index: 0, end: at(2023, 1, 8) }],
  [at(2023, 1, 8), { offset: 1, index: 1, end: at(2023, 1, 15) }],
  [at(2022, 12, 31, 12), { offset: -1, index: 51, end: at(2023, 1, 1) + 52 * 7 * 86_400_000 }],
])("the week of %d", (now, { offset, index, end }) => {
  const cursor = weekly({ firstSlot: 0, activityCount: 52 });
  expect([getOffset(cursor, now), getIndex(cursor, now), getEndDate(cursor, now)]).toEqual([
    offset,
    index,
    end,
  ]);
});

// Slot 208 is 4 × 52, so the longer rotation takes over just as a round of the shorter one ends.
// From there, week 260 has index 260 - 208 = 52, the new activity, where the old rotation would
// already be at 0 again.
test("a new activity joins when the current round ends, and doesn't change any week before", () => {
  const indicesIn = (...rotations: Parameters<typeof weekly>) =>
    [0, 207, 208, 209, 259, 260, 261].map((week) =>
      getIndex(weekly(...rotations), at(2023, 1, 1) + week * 7 * 86_400_000),
    );
  const before = { firstSlot: 0, activityCount: 52 };
  expect([indicesIn(before), indicesIn(before, { firstSlot: 208, activityCount: 53 })]).toEqual([
    [0, 51, 0, 1, 51, 0, 1],
    [0, 51, 0, 1, 51, 52, 0],
  ]);
});

test.each([
  ["for a new player", undefined, ["41", "40", "42", "43"]],
  ["in the middle of the guide", { id: "41", finishedGroups: 1 }, ["40", "42", "43"]],
  ["at the start of the week", { id: "40", finishedGroups: 0 }, ["40", "42", "43"]],
  ["after the week's first group", { id: "40", finishedGroups: 1 }, ["42", "43"]],
])("the next trophies %s", (_, running, next) => {
  // Only the start of the list is compared, so the calendar's later entries can change without
  // breaking the cases. The whole list must still be free of duplicates.
  const all = upcomingTrophies(at(2024, 10, 3), running);
  expect(all.slice(0, next.length)).toEqual(next);
  expect(new Set(all).size).toBe(all.length);
});

test("players can finish an activity of the old calendar", () => {
  const ids = Array.from({ length: 52 }, (_, index) => `${index + 1}`);
  // Twelve slots of 14 days after the start, the activity with index 12 is running, which has the
  // id 13. One slot later that run is over, and activity 41 isn't the running one, so both fall
  // back to the weekly calendar.
  const now = at(2023, 1, 1) + 12 * 14 * 86_400_000;
  const saved = { activityId: "13", levelIndex: 2, cacheSecondsFromEpoch: undefined };
  expect(cursorFor(saved, ids, now)).toMatchObject({ daysPerActivity: 14 });
  expect(cursorFor(saved, ids, now + 14 * 86_400_000)).toEqual(oneWeek);
  expect(cursorFor({ ...saved, activityId: "41" }, ids, now)).toEqual(oneWeek);
});

const level = (type: string) => ({ type, levelId: type, board: { 0: "1:0:2", 99: "1" } });
/**
 * The groups start at the indices 0, 4 and 9, so they have 4, 5 and 3 levels.
 */
const twelve = { id: "7", groupIndices: [0, 4, 9], levels: Array.from({ length: 12 }, () => level("score")) };

// Index 8 is the last place of the second group. Index 12 is past the last level: the group number
// goes up to 4, so that `groupLevel - 1` gives three finished groups, while no level is left.
test.each([
  [0, { groupLevel: 1, total: 4, index: 0 }],
  [8, { groupLevel: 2, total: 5, index: 4 }],
  [9, { groupLevel: 3, total: 3, index: 0 }],
  [12, { groupLevel: 4, total: 3, index: 3, level: undefined }],
])("the group and the place in it of the level with index %d", (index, state) => {
  expect(levelStateAt(parse(activity, twelve), index)).toMatchObject(state);
});

test("cells that a level doesn't list are empty, and invalid activities are rejected", () => {
  const board = startBoard(parse(activity, twelve).levels[0] as never);
  expect(board.flatMap((cell, index) => (cell.isFilled ? `${index} ${cell}` : []))).toEqual([
    "0 1:0:2",
    "99 1",
  ]);
  // An unknown level type, a group that would start after the last index, 11, and a cell whose key
  // isn't a number.
  for (const faulty of [
    { ...twelve, levels: [level("chess")] },
    { ...twelve, groupIndices: [0, 12] },
    { ...twelve, levels: twelve.levels.map((level) => ({ ...level, board: { a: "1" } })) },
  ]) {
    expect(() => parse(activity, faulty)).toThrow();
  }
});

// An unreadable level number becomes 0 and an unreadable time `undefined`, but a text without a
// slash is no position at all.
test.each([
  ["7/4/1700000000", { activityId: "7", levelIndex: 4, cacheSecondsFromEpoch: 1_700_000_000 }],
  ["7/4", { activityId: "7", levelIndex: 4, cacheSecondsFromEpoch: undefined }],
  ["7/x/y", { activityId: "7", levelIndex: 0, cacheSecondsFromEpoch: undefined }],
  ["7", undefined],
])("the saved position %s", (text, state) => {
  expect(readGameState(text)).toEqual(state);
});

test("titles are translated only for the exact locale, and the last picture is kept for later groups", () => {
  const config = { stuffStates: [{ path: "0" }, { path: "1" }], title: "Rose", trans: { de: "Röschen" } };
  expect(["de", "de_DE"].map((locale) => getTitleLocale(config, locale))).toEqual(["Röschen", "Rose"]);
  expect([0, 1, 4].map((groups) => getStuffItem(config, groups)?.path)).toEqual(["0", "1", "1"]);
});

test("every activity can be played: no level starts with a full line or asks for items that its board lacks", () => {
  const list: BAActivity[] = JSON.parse(readFileSync(`public/${activityListPath}`, "utf8")).map(
    (json: unknown) => parse(activity, json),
  );
  // `Object.keys` returns whole-number keys in ascending order, so the list has to be sorted by id
  // too.
  expect(list.map(({ id }) => id)).toEqual(Object.keys(ActivityResConfig.fallback));
  // All except the guide are in the rotation.
  expect(oneWeek.rotations.at(-1)?.activityCount).toBe(list.length - 1);
  const levels = list.flatMap(({ levels }) => levels);
  // `willWipe` finds boards that would already have a full line before the first move. A
  // collection needs a total of at least 3 and at least one cell on the board that carries its
  // item.
  const faulty = levels.filter(
    (level) =>
      WipedData.create(startBoard(level)).willWipe ||
      level.collections?.some(
        ({ id, total }) => total < 3 || !Object.values(level.board).includes(`1:1:${id}`),
      ),
  );
  expect(faulty).toEqual([]);
  // A saved game is matched to its level by the level's id, so an id must not occur twice in one
  // activity.
  const repeating = list.filter(
    ({ levels }) => new Set(levels.map(({ levelId }) => levelId)).size < levels.length,
  );
  expect(repeating.map(({ id }) => id)).toEqual([]);
});
