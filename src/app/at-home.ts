import type { ChallengeStore } from "../challenge/challenge-store";
import type { AppLifecycle } from "../device/app-lifecycle";
import { routePaths } from "../navigation/route-paths";
import type { RouteStore } from "../navigation/route-store";

interface Surroundings {
  readonly app: Pick<AppLifecycle, "state">;
  readonly routes: Pick<RouteStore, "isComing" | "top">;
  readonly challenge: Pick<ChallengeStore, "isCelebrating">;
}

/** Whether the player looks at home: nothing lies on it, and nothing that they have asked for is on its way. */
export const isAtHome = ({ app, routes, challenge }: Surroundings): boolean =>
  app.state === "resumed" &&
  routes.top?.isSamePath(routePaths.home.base) === true &&
  !routes.isComing &&
  !challenge.isCelebrating;
