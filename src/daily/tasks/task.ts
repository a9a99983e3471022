import { boolean, type InferOutput, literal, nullish, number, object, variant } from "valibot";
import { whole } from "../../base/number-schemas";
import { levelRewardSchema } from "../../economy/level-reward";

const common = {
  /** From 0 to 1. */
  progress: nullish(number(), 0),
  /** What the wheel has drawn for the task. */
  reward: nullish(levelRewardSchema, null),
  /** The reward has been claimed. */
  isOpened: nullish(boolean(), false),
};

export const taskSchema = variant("taskType", [
  object({ taskType: literal("challenge"), ...common }),
  /** Win a jigsaw level. Only old stored lists have this task. */
  object({ taskType: literal("casual"), ...common }),
  object({ taskType: literal("score"), score: whole, ...common }),
  object({ taskType: literal("round"), round: whole, ...common }),
  object({
    taskType: literal("wipe"),
    count: nullish(whole, 0),
    totalCount: whole,
    /** How many lines a move has to wipe at once; with `null`, it has to continue a combo. */
    totalWipe: nullish(whole, null),
    ...common,
  }),
]);

/** A task for one day, which earns a turn of the luck wheel. */
export type Task = InferOutput<typeof taskSchema>;
export type TaskOf<Type extends Task["taskType"]> = Extract<Task, { taskType: Type }>;

const fresh = { progress: 0, reward: null, isOpened: false };

export const challengeTask: Task = { taskType: "challenge", ...fresh };
export const scoreTask = (score: number): Task => ({ taskType: "score", score, ...fresh });
export const roundTask = (round: number): Task => ({ taskType: "round", round, ...fresh });
export const wipeTask = (totalCount: number, totalWipe: number | null): Task => ({
  taskType: "wipe",
  count: 0,
  totalCount,
  totalWipe,
  ...fresh,
});

export const isDone = ({ progress }: Task): boolean => progress >= 1;

/** The task is done, but its prize isn't claimed yet. */
export const isWaiting = (task: Task): boolean => isDone(task) && !task.isOpened;

/** Higher values come first in the list: drawn prizes, then tasks by progress, and claimed ones last. */
export function orderId({ isOpened, reward, progress }: Task): number {
  if (isOpened) return -1;
  return reward ? 20 : Math.trunc(progress * 10);
}

/** The task's name in analytics, unique among the tasks of a day. */
export function getTaskItemCategory(task: Task): string {
  switch (task.taskType) {
    case "challenge":
      return "daily_challenge";
    case "casual":
      return "";
    case "score":
      return `score_${task.score}`;
    case "round":
      return `round_${task.round}`;
    case "wipe":
      return task.totalWipe === null ? "combo" : `line_${task.totalWipe}`;
  }
}
