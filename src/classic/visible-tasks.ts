import type { LifecycleStore } from "../navigation/lifecycle-store";

interface Tasks {
  readonly taskDoneCount: number;
}

/** The day's tasks as a game shows them: the count changes only while the player sees the game. */
export function visibleTasks(tasks: Tasks, page: Pick<LifecycleStore, "isTopPage">): Tasks {
  let { taskDoneCount } = tasks;
  return {
    get taskDoneCount() {
      if (page.isTopPage) ({ taskDoneCount } = tasks);
      return taskDoneCount;
    },
  };
}
