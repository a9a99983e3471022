import { lazyPage } from "../navigation/lazy-page";
import { routePaths } from "../navigation/route-paths";
import type { Route } from "../navigation/route-utils";

/** Every page of the app and its address. Their code comes when they are opened. */
export const routes: readonly Route[] = [
  {
    path: routePaths.home,
    ...lazyPage(async () => {
      const [{ HomeScreen }, { homeParts }] = await Promise.all([
        import("../home/home-screen"),
        import("./home-parts"),
      ]);
      return () => <HomeScreen parts={homeParts} />;
    }),
  },
  {
    path: routePaths.endless,
    ...lazyPage(async () => {
      const { GamePage } = await import("../classic/game-page");
      return () => <GamePage />;
    }),
  },
  {
    path: routePaths.theme,
    ...lazyPage(async () => {
      const { ThemePage } = await import("../player/theme-page");
      return () => <ThemePage />;
    }),
  },
];
