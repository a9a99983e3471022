import type { Clock } from "../../src/base/clock";
import { RouteStore } from "../../src/navigation/route-store";
import { ManualClock } from "./manual-clock";

/** Those of an app that the player looks at, before anything has opened. */
export const emptyRoutes = (clock: Clock = new ManualClock()): RouteStore =>
  new RouteStore(clock, { isSeen: true }, () => {});
