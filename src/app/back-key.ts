import type { Clock } from "../base/clock";
import type { RouteStore } from "../navigation/route-store";

/** In milliseconds. What follows sooner is the second half of a double press. */
const doublePress = 400;

/** What the phone's back key does: it closes the top route, unless that refuses, and on the last one it leaves the app. */
export function backKey(
  routes: Pick<RouteStore, "stack" | "popIfAllowed">,
  clock: Pick<Clock, "now">,
  leaveApp: () => void,
): () => void {
  let lastClose = Number.NEGATIVE_INFINITY;
  return () => {
    const now = clock.now();
    if (routes.stack.length > 1) {
      if (routes.popIfAllowed()) lastClose = now;
    } else if (now - lastClose > doublePress) leaveApp();
  };
}
