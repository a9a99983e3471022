import type { ChallengeStore } from "../challenge/challenge-store";
import { routePaths } from "../navigation/route-paths";
import type { RouteStore } from "../navigation/route-store";

interface AtHomeSources {
  readonly routes: Pick<RouteStore, "front" | "isLoading">;
  readonly challenge: Pick<ChallengeStore, "isCelebrating">;
}

/** Whether the player sees home with nothing on top, and isn't waiting for anything else to open. */
export const isAtHome = ({ routes, challenge }: AtHomeSources): boolean =>
  routes.front?.isSamePath(routePaths.home.base) === true && !routes.isLoading && !challenge.isCelebrating;
