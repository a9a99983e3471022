import { pause, systemClock } from "./clock";

/** In milliseconds. */
const patience = 5000;

/** In milliseconds: so soon, what didn't come for want of a network is asked for again. */
export const nextTry = 3000;

/** Waits for a file, but not for ever: the player had better go on without it. It may still come later. */
export const inTime = <T>(file: Promise<T>): Promise<T | undefined> =>
  Promise.race([file, pause(systemClock, patience).then(() => undefined)]);
