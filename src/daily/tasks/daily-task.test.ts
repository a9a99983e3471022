/*
 * Checks how a day's tasks gain progress and how they are sorted after each change. The functions
 * return a day instead of changing the one they get, so the tests chain calls and compare the
 * results by task name. Wipe tasks are named after their lines, or "combo" if they have no number
 * of lines.
 */
import { parse } from "valibot";
import { expect, test } from "vitest";
import { seededRandom } from "../../base/random";
import { rewardOf } from "../../economy/level-reward";
import {
  afterChallengeWin,
  afterPoints,
  afterRound,
  afterWipe,
  curDailyTask,
  type DailyTask,
  generalDailyTask,
  isAllComplete,
  noTasks,
  taskCompleteCount,
  taskDoneCount,
  withTask,
} from "./daily-task";
import { challengeTask, getTaskItemCategory, scoreTask, type Task, wipeTask } from "./task";

const names = ({ taskList }: DailyTask) => taskList.map(getTaskItemCategory);
/**
 * Looks a task up by name, because its place in the list shifts as progress grows.
 */
const progressOf = (day: DailyTask, name: string) =>
  day.taskList.find((task) => getTaskItemCategory(task) === name)?.progress;

test("tasks with more progress come first, and the others keep their order", () => {
  const fresh = generalDailyTask(seededRandom(1));
  const fixed = [
    "daily_challenge",
    "score_1000",
    "score_3000",
    "score_5000",
    "round_1",
    "round_3",
    "round_5",
  ];
  // Only the first seven are fixed. The last three are drawn from five wipe tasks, and the count
  // of ten different names shows that none is drawn twice.
  expect(names(fresh).slice(0, 7)).toEqual(fixed);
  expect(new Set(names(fresh)).size).toBe(10);

  const day = afterRound(afterPoints(fresh, 1100));
  // 1100 of 3000 points is about 0.37, just ahead of one round of three at 0.33. The two finished
  // tasks are level and keep their order.
  expect(names(day).slice(0, 4)).toEqual(["score_1000", "round_1", "score_3000", "round_3"]);
  expect([taskDoneCount(day), taskCompleteCount(day), isAllComplete(day)]).toEqual([2, 2, false]);
  expect(progressOf(day, "score_1000")).toBe(1);
  expect(progressOf(day, "score_3000")).toBeCloseTo(1100 / 3000);
});

test("unclaimed prizes come first, claimed ones last", () => {
  const done = { ...scoreTask(1000), progress: 1 };
  const reward = rewardOf({ coin: 10 });
  const claimed: Task = { ...scoreTask(3000), progress: 1, reward, isOpened: true };
  const day = { ...noTasks, taskList: [claimed, wipeTask(2, 5), done, challengeTask] };
  // withTask finds the old task by identity, so this has to be the very object in the list, not a
  // copy.
  const drawn = withTask(day, challengeTask, { ...challengeTask, progress: 1, reward });
  expect(names(drawn)).toEqual(["daily_challenge", "score_1000", "line_5", "score_3000"]);
  // A second win earns a second turn.
  expect(afterChallengeWin(drawn).taskList).toContainEqual({ ...challengeTask, progress: 1 });
});

test("a move counts only for the tasks that it matches", () => {
  const fresh = { ...noTasks, taskList: [wipeTask(5, null), wipeTask(2, 5), wipeTask(10, 2)] };
  const first = afterWipe(fresh, 1, 5);
  expect(["combo", "line_5", "line_2"].map((name) => progressOf(first, name))).toEqual([0, 0.5, 0]);
  // The combo of 2 is the first that counts, which gives 1 of 5, while the second wipe of five
  // lines completes 2 of 2.
  const second = afterWipe(first, 2, 5);
  expect(["combo", "line_5", "line_2"].map((name) => progressOf(second, name))).toEqual([0.2, 1, 0]);
  // A finished task is left alone; counting on would give 3 / 2.
  expect(progressOf(afterWipe(second, 3, 5), "line_5")).toBe(1);
});

test("a stored list may lack optional values, but not contain an unknown task", () => {
  const read = (task: object) => parse(curDailyTask.schema, { taskList: [task] }).taskList[0];
  const stored = read({ taskType: "wipe", totalCount: 3, totalWipe: 4, count: 2, progress: null });
  expect(stored).toEqual({ ...wipeTask(3, 4), count: 2 });
  // Progress is worked out again from the stored count: 2 + 1 of 3 makes 1.
  expect(afterWipe({ ...noTasks, taskList: [stored as Task] }, 1, 4).taskList[0]?.progress).toBe(1);
  expect(() => read({ taskType: "sleep" })).toThrow();
  expect(() => read({ taskType: "score" })).toThrow();
});
