import { pause, systemClock } from "./clock";

/** In milliseconds. */
const timeout = 5000;

/** In milliseconds: how soon to retry what failed for lack of a network. */
export const retryDelay = 3000;

/** Waits for a file, but not forever: the game goes on without it. The file may still arrive later. */
export const withTimeout = <T>(file: Promise<T>): Promise<T | undefined> =>
  Promise.race([file, pause(systemClock, timeout).then(() => undefined)]);
