import { Injector } from "../base/injector";
import { lazyPage } from "../navigation/lazy-page";
import { routePaths } from "../navigation/route-paths";
import type { Route } from "../navigation/route-utils";
import { preferenceKeys } from "../storage/preference-keys";
import { gameOverCountTotal } from "../storage/preference-operations";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { debugWidget, testersPages } from "./testers-tools";

/** Activities start after the first finished game. Before that, their pages are empty. */
const hasActivity = async () => (await gameOverCountTotal(Injector.provide(SharedPreferenceHelper))) > 0;

/** All pages of the app and their addresses. A page's code loads when it is first opened. */
export const routes: readonly Route[] = [
  {
    path: routePaths.home,
    ...lazyPage(async () => {
      const [{ MainTabPage }, { homeParts }] = await Promise.all([
        import("../home/main-tab-page"),
        import("./home-parts"),
      ]);
      return () => <MainTabPage parts={homeParts} />;
    }),
  },
  {
    path: routePaths.guide,
    ...lazyPage(async () => (await import("../tutorial/guide-page")).GuidePage),
    mayPop: () => false,
    // New players see the lessons anyway.
    acceptsLink: async () =>
      (await Injector.provide(SharedPreferenceHelper).read(preferenceKeys.notFirstPlay)) === true,
  },
  {
    path: routePaths.endless,
    ...lazyPage(async () => {
      const { GamePage } = await import("../endless/game-page");
      return () => <GamePage loadDebug={debugWidget("EndlessDebugWidget")} />;
    }),
  },
  {
    path: routePaths.challenge,
    ...lazyPage(async () => {
      const { ChallengePage } = await import("../challenge/game/challenge-page");
      return ({ parameters }) => (
        <ChallengePage date={parameters.get("date") ?? ""} loadDebug={debugWidget("ChallengeDebugWidget")} />
      );
    }),
  },
  {
    path: routePaths.challengeReward,
    ...lazyPage(async () => (await import("../challenge/home/challenge-reward-page")).ChallengeRewardPage),
  },
  {
    path: routePaths.purchase,
    ...lazyPage(async () => {
      const { PurchasePage } = await import("../shop/purchase-page");
      return ({ parameters }) => <PurchasePage needBack from={parameters.get("from")} />;
    }),
  },
  {
    path: routePaths.casualGame,
    ...lazyPage(async () => {
      const { CasualGamePage } = await import("../jigsaw/casual-game-page");
      return () => <CasualGamePage loadDebug={debugWidget("GameDebugWidget")} />;
    }),
  },
  {
    path: routePaths.ranking,
    ...lazyPage(async () => {
      const { RankingPage } = await import("../ranking/ranking-page");
      return () => <RankingPage needBack />;
    }),
  },
  {
    path: routePaths.theme,
    ...lazyPage(async () => (await import("../home/theme-page")).ThemePage),
  },
  {
    path: routePaths.settings,
    ...lazyPage(async () => (await import("../home/settings-page")).SettingsPage),
  },
  {
    path: routePaths.h5,
    ...lazyPage(async () => {
      const { H5Page } = await import("../home/h5-page");
      return ({ parameters }) => (
        <H5Page title={parameters.get("title") ?? ""} url={parameters.get("url") ?? ""} />
      );
    }),
    acceptsLink: async (parameters) => {
      const { isPolicyPage } = await import("../home/policy-pages");
      return isPolicyPage(parameters.get("url") ?? "");
    },
  },
  {
    path: routePaths.task,
    ...lazyPage(async () => (await import("../daily/tasks/task-page")).TaskPage),
  },
  {
    path: routePaths.activityProgress,
    ...lazyPage(async () => {
      const { ActivityProgressPage } = await import("../activity/progress/activity-progress-page");
      return () => <ActivityProgressPage loadDebug={debugWidget("GardenDebugWidget")} />;
    }),
    acceptsLink: hasActivity,
  },
  {
    path: routePaths.activityGame,
    ...lazyPage(async () => {
      const { ActivityGamePage } = await import("../activity/game/activity-game-page");
      return () => <ActivityGamePage loadDebug={debugWidget("ActivityGameDebugWidget")} />;
    }),
    acceptsLink: hasActivity,
  },
  {
    path: routePaths.achievement,
    ...lazyPage(async () => {
      const { AwardsPage } = await import("../activity/awards-page");
      return () => <AwardsPage needBack />;
    }),
  },
  ...testersPages,
];
