import { reaction } from "mobx";
import { type Cancel, pause, systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import type { Rect } from "../../canvas/geometry";
import { preferenceKeys } from "../../storage/preference-keys";
import { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import { provideTaskStore } from "./provide-task-store";

interface GameCanvas {
  readonly places: { readonly task?: Rect } | undefined;
  readonly objects: { readonly dragging: { readonly isHolding: boolean } } | undefined;
  interruptDragging(): void;
}

/** In milliseconds: the player sees first what the move did. */
const delay = 1500;
const patience = 100;

/** The first time ever that a task is done during a game, the player is shown where its prize waits. */
export function offerTaskGuide(game: GameCanvas, isInFront: () => boolean): Cancel {
  const tasks = provideTaskStore();
  const preferences = Injector.provide(SharedPreferenceHelper);
  return reaction(
    () => tasks.taskDoneCount,
    async (count) => {
      await pause(systemClock, delay);
      while (game.objects?.dragging.isHolding) await pause(systemClock, patience);
      const isFirst = count > 0 && (await preferences.read(preferenceKeys.isFirstCompleteTaskForGuide));
      const button = game.places?.task;
      if (!isFirst || !button || !isInFront()) return;
      void preferences.write(preferenceKeys.isFirstCompleteTaskForGuide, false);
      const { showTaskGuideDialog } = await import("./task-guide-dialog");
      game.interruptDragging();
      void showTaskGuideDialog(button);
    },
  );
}
