import { GamePage } from "../classic/game-page";
import { RoutePath } from "../navigation/route-path";
import type { Route } from "../navigation/route-utils";
import { ThemePage } from "../player/theme-page";
import { HomeScreen } from "./home-screen";

/** Every page of the app and its address. */
export const routes: readonly Route[] = [
  { path: new RoutePath("/"), page: () => <HomeScreen /> },
  { path: new RoutePath("/endless"), page: () => <GamePage /> },
  { path: new RoutePath("/theme"), page: () => <ThemePage /> },
];
