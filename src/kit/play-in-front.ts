import { reaction } from "mobx";
import type { Cancel } from "../base/clock";
import type { LifecycleStore } from "../navigation/lifecycle-store";

interface GameTime {
  resume(): void;
  pause(): void;
}

/** A game's time runs while the player sees its page. Whatever covers that lays a held piece back, and stops the time. */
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
