import type { Clock } from "../base/clock";
import type { RouteStore } from "../navigation/route-store";

/** In milliseconds. A press that follows sooner belongs to a double press. */
const doublePress = 400;

/** Returns what the phone's back key does: close the top route, unless it refuses, or leave the app if it is the last. */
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
