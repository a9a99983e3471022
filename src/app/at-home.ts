import type { ChallengeStore } from "../challenge/challenge-store";
import { routePaths } from "../navigation/route-paths";
import type { RouteStore } from "../navigation/route-store";

interface Surroundings {
  readonly routes: Pick<RouteStore, "front" | "isComing">;
  readonly challenge: Pick<ChallengeStore, "isCelebrating">;
}

/** Whether the player looks at home: nothing lies on it, and nothing that they have asked for is on its way. */
export const isAtHome = ({ routes, challenge }: Surroundings): boolean =>
  routes.front?.isSamePath(routePaths.home.base) === true && !routes.isComing && !challenge.isCelebrating;
