import { type Clock, pause } from "../base/clock";

/** In milliseconds: by then the mail app has opened. */
const longestSwitch = 2000;

/** Opens a "mailto" address in the player's mail app. Rejects if none opens: browsers don't report that. */
export async function openMailApp(
  address: string,
  clock: Clock,
  page: Pick<Window, "addEventListener" | "location"> = window,
): Promise<void> {
  const listening = new AbortController();
  const left = new Promise<true>((resolve) => {
    const { signal } = listening;
    for (const event of ["blur", "visibilitychange"])
      page.addEventListener(event, () => resolve(true), { signal });
  });
  page.location.href = address;
  const hasLeft = await Promise.race([left, pause(clock, longestSwitch)]);
  listening.abort();
  if (!hasLeft) throw new Error("No mail app has opened");
}
