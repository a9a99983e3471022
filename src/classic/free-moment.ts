import { pause, systemClock } from "../base/clock";
import type { PuzzleGame } from "../puzzle/canvas/puzzle-game";

/** In milliseconds. */
const patience = 100;

/** Waits for a moment to tell the player something. There is none where something else has come up. */
export async function freeMoment(
  game: Pick<PuzzleGame, "objects">,
  goesOn: () => boolean,
  isBusy: () => boolean = () => false,
): Promise<boolean> {
  while (goesOn() && (isBusy() || game.objects?.dragging.isTouched)) {
    await pause(systemClock, patience);
  }
  return goesOn();
}
