/*
 * Chooses a task's picture and title by its `taskType`. Neither switch has a default, so under
 * strict checks the compiler reports a kind of task that has no case yet.
 */
import { S } from "../../texts/s";
import type { Task } from "./task";

const picture = (name: string | number): string => `assets/images/task/${name}.webp`;

const lineNames: Readonly<Record<number, string>> = { 2: "nice", 3: "cool", 4: "great", 5: "excellent" };

export function getTaskIcon(task: Task): string {
  switch (task.taskType) {
    case "challenge":
      return picture("daily");
    case "casual":
      return picture("reward_box");
    case "score":
      return picture(task.score);
    case "round":
      return picture("round");
    case "wipe":
      // Four lines give "great". Null becomes 0, which has no name, so it gets "combo", as does
      // any other number outside the table.
      return picture(lineNames[task.totalWipe ?? 0] ?? "combo");
  }
}

export function getTaskTitle(task: Task): string {
  switch (task.taskType) {
    case "challenge":
      return S.daily_task_challenge;
    case "casual":
      return S.casual_task_name;
    case "score":
      return S.daily_task_score(task.score);
    case "round":
      return task.round === 1 ? S.complete_one_round : S.complete_multi_rounds(task.round);
    case "wipe":
      return wipeTitle(task.totalWipe, task.totalCount);
  }
}

/**
 * Must agree with `lineNames`, or a task's title and picture would differ. Null falls through to
 * the combo title.
 */
function wipeTitle(lines: number | null, count: number): string {
  if (lines === 2) return S.daily_task_wipe_nice(count);
  if (lines === 3) return S.daily_task_wipe_cool(count);
  if (lines === 4) return S.daily_task_wipe_great(count);
  if (lines === 5) return S.daily_task_wipe_excellent(count);
  return S.daily_task_wipe_combo(count);
}
