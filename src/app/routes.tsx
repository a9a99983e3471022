import type { ComponentType } from "react";
import { Injector } from "../base/injector";
import { lazyPage } from "../navigation/lazy-page";
import type { RoutePath } from "../navigation/route-path";
import { routePaths } from "../navigation/route-paths";
import type { Route } from "../navigation/route-utils";
import { preferenceKeys } from "../storage/preference-keys";
import { gameOverCountTotal } from "../storage/preference-operations";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";

/** The first finished game begins the activities: before it, their pages are empty. */
const hasActivity = async () => (await gameOverCountTotal(Injector.provide(SharedPreferenceHelper))) > 0;

const testersTools = () => import("../debug/tools");

/** Testers come to these by the tools' own page, and to that by their code: no link leads there. */
const testersPage = (path: RoutePath, fetchContent: () => Promise<ComponentType>): Route => ({
  path,
  ...lazyPage(async () => {
    const Page = await fetchContent();
    return () => <Page />;
  }),
  acceptsLink: () => false,
});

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
    path: routePaths.guide,
    ...lazyPage(async () => {
      const { GuidePage } = await import("../tutorial/guide-page");
      return () => <GuidePage />;
    }),
    // New players are led there, and further.
    acceptsLink: async () =>
      (await Injector.provide(SharedPreferenceHelper).read(preferenceKeys.notFirstPlay)) === true,
  },
  {
    path: routePaths.endless,
    ...lazyPage(async () => {
      const { GamePage } = await import("../endless/game-page");
      const loadDebug = async () => (await testersTools()).EndlessDebugWidget;
      return () => <GamePage loadDebug={loadDebug} />;
    }),
  },
  {
    path: routePaths.challenge,
    ...lazyPage(async () => {
      const { ChallengePage } = await import("../challenge/game/challenge-page");
      const loadDebug = async () => (await testersTools()).ChallengeDebugWidget;
      return (parameters) => <ChallengePage date={parameters.get("date") ?? ""} loadDebug={loadDebug} />;
    }),
  },
  {
    path: routePaths.challengeReward,
    ...lazyPage(async () => {
      const { ChallengeRewardPage } = await import("../challenge/home/challenge-reward-page");
      return () => <ChallengeRewardPage />;
    }),
  },
  {
    path: routePaths.purchase,
    ...lazyPage(async () => {
      const { PurchasePage } = await import("../shop/purchase-page");
      return () => <PurchasePage needBack />;
    }),
  },
  {
    path: routePaths.casualGame,
    ...lazyPage(async () => {
      const { CasualGamePage } = await import("../jigsaw/casual-game-page");
      const loadDebug = async () => (await testersTools()).GameDebugWidget;
      return () => <CasualGamePage loadDebug={loadDebug} />;
    }),
  },
  {
    path: routePaths.ranking,
    ...lazyPage(async () => {
      const { RankingPage } = await import("../ranking/ranking-page");
      return () => <RankingPage asRoute />;
    }),
  },
  {
    path: routePaths.theme,
    ...lazyPage(async () => {
      const { ThemePage } = await import("../home/theme-page");
      return () => <ThemePage />;
    }),
  },
  {
    path: routePaths.settings,
    ...lazyPage(async () => {
      const { SettingsPage } = await import("../home/settings-page");
      return () => <SettingsPage />;
    }),
  },
  {
    path: routePaths.h5,
    ...lazyPage(async () => {
      const { H5Page } = await import("../home/h5-page");
      return (parameters) => (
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
    ...lazyPage(async () => {
      const { TaskPage } = await import("../daily/tasks/task-page");
      return () => <TaskPage />;
    }),
  },
  {
    path: routePaths.activityProgress,
    ...lazyPage(async () => {
      const { ActivityProgressPage } = await import("../activity/progress/activity-progress-page");
      return () => <ActivityProgressPage />;
    }),
    acceptsLink: hasActivity,
  },
  {
    path: routePaths.activityGame,
    ...lazyPage(async () => {
      const { ActivityGamePage } = await import("../activity/game/activity-game-page");
      const loadDebug = async () => (await testersTools()).ActivityGameDebugWidget;
      return () => <ActivityGamePage loadDebug={loadDebug} />;
    }),
    acceptsLink: hasActivity,
  },
  {
    path: routePaths.achievement,
    ...lazyPage(async () => {
      const { AwardsPage } = await import("../activity/awards-page");
      return (parameters) => <AwardsPage needBack={parameters.get("needBack") === "true"} />;
    }),
  },
  testersPage(routePaths.debug, async () => (await testersTools()).DebugPage),
  testersPage(routePaths.testCasualList, async () => (await testersTools()).TestCasualListPage),
  testersPage(routePaths.debugRemoteConfig, async () => (await testersTools()).RemoteConfigDebugPage),
  testersPage(routePaths.testDeepLink, async () => (await testersTools()).DeepLinkTestPage),
  testersPage(routePaths.testDifficult, async () => (await testersTools()).DifficultTestPage),
];
