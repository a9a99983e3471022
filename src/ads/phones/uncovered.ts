import type { Cancel, Clock } from "../../base/clock";
import type { PhoneWindow } from "./plugins";

/** In milliseconds: by then, what was to cover the page does so. */
const coverTime = 10_000;

const options = { once: true, capture: true };

/** Calls back when the page is touched: what covered it has gone by then, whether it has told so or not. */
export function whenUncovered(page: PhoneWindow, clock: Clock, callback: () => void): Cancel {
  const stopWaiting = clock.after(coverTime, () => page.addEventListener("pointerdown", callback, options));
  return () => {
    stopWaiting();
    page.removeEventListener("pointerdown", callback, options);
  };
}
