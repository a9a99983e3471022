import type { Cancel, Clock } from "../../base/clock";
import type { PhoneWindow } from "./plugins";

/** In milliseconds: by then, what was to cover the page does so. */
const coverTime = 10_000;

const touch = ["pointerdown", { once: true, capture: true }] as const;

/** Calls back when the page is touched: what covered it has gone by then, whether it has told so or not. */
export function whenUncovered(page: PhoneWindow, clock: Clock, callback: () => void): Cancel {
  const [type, options] = touch;
  const stopWaiting = clock.after(coverTime, () => page.addEventListener(type, callback, options));
  return () => {
    stopWaiting();
    page.removeEventListener(type, callback, options);
  };
}
