import type { Cancel, Clock } from "../../base/clock";
import type { PhoneWindow } from "./plugins";

/** In milliseconds: by then, an ad or a form covers the page. */
const coverTime = 10_000;

const options = { once: true, capture: true };

/** Calls back when the page is touched again: whatever covered it must have closed, even if it didn't report that. */
export function whenUncovered(page: PhoneWindow, clock: Clock, callback: () => void): Cancel {
  const stopWaiting = clock.after(coverTime, () => page.addEventListener("pointerdown", callback, options));
  return () => {
    stopWaiting();
    page.removeEventListener("pointerdown", callback, options);
  };
}
