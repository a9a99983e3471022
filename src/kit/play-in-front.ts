import { reaction } from "mobx";
import type { Cancel } from "../base/clock";
import type { LifecycleStore } from "../navigation/lifecycle-store";

interface GameTime {
  resume(): void;
  pause(): void;
}

/**
 * Runs a game's time while the player sees its page. When something covers the page, a dragged piece goes back and
 * the time stops.
 */
export const playInFront = (
  lifecycle: LifecycleStore,
  game: { interruptDragging(): void },
  time: GameTime,
): Cancel =>
  reaction(
    () => lifecycle.isInFront,
    (inFront) => {
      if (inFront) time.resume();
      else {
        game.interruptDragging();
        time.pause();
      }
    },
    { fireImmediately: true },
  );
