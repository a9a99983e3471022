import { reaction } from "mobx";
import { type Cancel, pause, systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import type { Rect } from "../../canvas/geometry";
import { preferenceKeys } from "../../storage/preference-keys";
import { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import { provideTaskStore } from "./provide-task-store";

interface GameCanvas {
  readonly places: { readonly task?: Rect } | undefined;
  interruptDragging(): void;
}

/** In milliseconds: time to see what the move has done. */
const delay = 1500;

/** The first time that a player completes a task during a game, shows them where to claim its prize. */
export function offerTaskGuide(game: GameCanvas, isPlayerFree: () => Promise<boolean>): Cancel {
  const tasks = provideTaskStore();
  const preferences = Injector.provide(SharedPreferenceHelper);
  return reaction(
    () => tasks.taskDoneCount,
    async (count) => {
      await pause(systemClock, delay);
      const isFirst = count > 0 && (await preferences.read(preferenceKeys.isFirstCompleteTaskForGuide));
      if (!isFirst) return;
      const { showTaskGuideDialog } = await import("./task-guide-dialog");
      const isFree = await isPlayerFree();
      const button = game.places?.task;
      if (!isFree || !button) return;
      void preferences.write(preferenceKeys.isFirstCompleteTaskForGuide, false);
      game.interruptDragging();
      void showTaskGuideDialog(button);
    },
  );
}
