import { type Clock, pause } from "../base/clock";

/** In milliseconds: by then the player looks at another app. */
const longestSwitch = 2000;

/** Hands a "mailto" address to the player's app for mails. Rejects when none answers: browsers say nothing of that. */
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
  if (!hasLeft) throw new Error("No app for mails answers");
}
