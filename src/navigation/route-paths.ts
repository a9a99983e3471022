import { RoutePath } from "./route-path";

/** The addresses of the app's pages. */
export const routePaths = {
  home: new RoutePath("/"),
  guide: new RoutePath("/guide"),
  settings: new RoutePath("/settings"),
  endless: new RoutePath("/endless"),
  casualGame: new RoutePath("/casual-game"),
  challenge: new RoutePath("/challenge/v2", "date"),
  challengeReward: new RoutePath("/challenge/reward"),
  ranking: new RoutePath("/ranking"),
  purchase: new RoutePath("/purchase"),
  theme: new RoutePath("/theme"),
  task: new RoutePath("/task"),
  h5: new RoutePath("/h5"),
  activityProgress: new RoutePath("/activity-progress"),
  activityGame: new RoutePath("/activity-game"),
  achievement: new RoutePath("/achievement"),
  debug: new RoutePath("/debug"),
};
