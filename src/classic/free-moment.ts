import { pause, systemClock } from "../base/clock";
import type { PuzzleGame } from "../puzzle/canvas/puzzle-game";

/** In milliseconds. */
const interval = 100;

/** Waits until the player can be shown something. Returns false if the situation has changed meanwhile. */
export async function freeMoment(
  game: Pick<PuzzleGame, "objects">,
  isStillValid: () => boolean,
  isBusy: () => boolean = () => false,
): Promise<boolean> {
  while (isStillValid() && (isBusy() || game.objects?.dragging.isTouched)) {
    await pause(systemClock, interval);
  }
  return isStillValid();
}
