import { type Clock, pause } from "../../../base/clock";
import type { GameBar } from "../bar/game-bar";
import type { Scene } from "../scene";
import type { Praise } from "./praise";
import { RoundToast } from "./round-toast";

// In seconds.
/** The drop that completed the round has its moment first, or the best that it beat. */
const roundDelay = { praise: 0.9, celebration: 2.7 };
/** Until the score panel shows the new multiple. */
const roundUp = 2.1;

interface Announcers {
  readonly bar: Pick<GameBar, "score" | "completeRound">;
  readonly praise: Pick<Praise, "toasts">;
}

/** Resolves when the new round has been announced. A canvas that sleeps meanwhile keeps nobody waiting. */
export function announceRound(
  scene: Scene,
  { bar, praise }: Announcers,
  completed: number,
  clock: Clock,
): Promise<void> {
  const delay = scene.screen.isCelebrating ? roundDelay.celebration : roundDelay.praise;
  bar.completeRound(completed, delay + roundUp);
  praise.toasts.show(new RoundToast(scene, bar.score), delay);
  return pause(clock, 1000 * (delay + roundUp));
}
