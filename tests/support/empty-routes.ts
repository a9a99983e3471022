import type { Clock } from "../../src/base/clock";
import { RouteStore } from "../../src/navigation/route-store";
import { ManualClock } from "./manual-clock";

/** The routes of a visible app in which nothing has opened yet. */
export const emptyRoutes = (clock: Clock = new ManualClock()): RouteStore =>
  new RouteStore(clock, { isSeen: true }, () => {});
