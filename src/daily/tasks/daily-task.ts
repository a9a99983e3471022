import { array, type InferOutput, nullish, object } from "valibot";
import { whole } from "../../base/number-schemas";
import { type Random, shuffled } from "../../base/random";
import { storedKey } from "../../storage/stored-key";
import {
  challengeTask,
  isDone,
  isWaiting,
  orderId,
  roundTask,
  scoreTask,
  type Task,
  type TaskOf,
  taskSchema,
  wipeTask,
} from "./task";

const dailyTaskSchema = object({
  taskList: nullish(array(taskSchema), []),
  /** Points scored in today's endless games. */
  addScore: nullish(whole, 0),
  /** Rounds completed in them. */
  addRound: nullish(whole, 0),
});

/** The tasks of one day, always in the order in which they are shown. */
export type DailyTask = Readonly<InferOutput<typeof dailyTaskSchema>>;

export const curDailyTask = storedKey("task_cur_daily_task", dailyTaskSchema);

export const noTasks: DailyTask = { taskList: [], addScore: 0, addRound: 0 };

const wipeTasks = [wipeTask(5, null), wipeTask(2, 5), wipeTask(3, 4), wipeTask(5, 3), wipeTask(10, 2)];

export const generalDailyTask = (random: Random): DailyTask => ({
  ...noTasks,
  taskList: [
    challengeTask,
    ...[1000, 3000, 5000].map(scoreTask),
    ...[1, 3, 5].map(roundTask),
    ...shuffled(random, wipeTasks).slice(0, 3),
  ],
});

export const taskCompleteCount = ({ taskList }: DailyTask): number => taskList.filter(isDone).length;
export const taskDoneCount = ({ taskList }: DailyTask): number => taskList.filter(isWaiting).length;
export const isAllComplete = ({ taskList }: DailyTask): boolean => taskList.every(isDone);

export function afterPoints(day: DailyTask, points: number): DailyTask {
  const addScore = day.addScore + points;
  return changed({ ...day, addScore }, "score", (task) => reaching(task, addScore / task.score));
}

export function afterRound(day: DailyTask): DailyTask {
  const addRound = day.addRound + 1;
  return changed({ ...day, addRound }, "round", (task) => reaching(task, addRound / task.round));
}

/** A move that wiped lines, and the combo count that it reached. */
export const afterWipe = (day: DailyTask, combo: number, lines: number): DailyTask =>
  changed(day, "wipe", (task) => {
    const counts = task.totalWipe === null ? combo > 1 : lines === task.totalWipe;
    if (!counts || isDone(task)) return task;
    const count = task.count + 1;
    return { ...task, count, progress: count / task.totalCount };
  });

export const afterCasualWin = (day: DailyTask): DailyTask =>
  changed(day, "casual", (task) => reaching(task, 1));

/** Every win earns a turn of the wheel, even a second one on the same day. */
export const afterChallengeWin = (day: DailyTask): DailyTask =>
  changed(day, "challenge", () => ({ ...challengeTask, progress: 1 }));

/** Replaces one of the day's tasks. */
export const withTask = (day: DailyTask, old: Task, task: Task): DailyTask => ({
  ...day,
  taskList: inOrder(day.taskList.map((other) => (other === old ? task : other))),
});

const reaching = <T extends Task>(task: T, progress: number): T =>
  isDone(task) ? task : { ...task, progress: Math.min(progress, 1) };

/** Returns the same object if no task has changed. */
function changed<Type extends Task["taskType"]>(
  day: DailyTask,
  type: Type,
  change: (task: TaskOf<Type>) => Task,
): DailyTask {
  const tasks = day.taskList.map((task) => (task.taskType === type ? change(task as TaskOf<Type>) : task));
  const isSame = tasks.every((task, index) => task === day.taskList[index]);
  return isSame ? day : { ...day, taskList: inOrder(tasks) };
}

function inOrder(tasks: readonly Task[]): Task[] {
  return [...tasks].sort((a, b) => orderId(b) - orderId(a));
}
