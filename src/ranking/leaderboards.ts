import { CloudMessagingStore } from "../backend/cloud-messaging-store";
import { NetworkHelper } from "../backend/network-helper";
import { UserStore } from "../backend/user-store";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { SettingStore } from "../config/setting-store";
import { AppLifecycle } from "../device/app-lifecycle";
import { deployment } from "../device/deployment";
import { DevicesUtils } from "../device/devices-utils";
import { RankingStore } from "../player/ranking-store";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { LeaderboardService } from "./leaderboard-service";
import { LeaderboardStore } from "./leaderboard-store";

/** The leaderboards, with the player's account behind them. The first call starts both. */
export const leaderboards = (): LeaderboardStore => Injector.provideOnce(LeaderboardStore, open);

function open(): LeaderboardStore {
  const { provide } = Injector;
  const clock = systemClock;
  const country = DevicesUtils.countryCode();
  const analytics = provide(AnalyticsUtil);
  const preferences = provide(SharedPreferenceHelper);
  const network = new NetworkHelper({ address: deployment.server, appId: deployment.appId }, analytics);
  const users = new UserStore({
    network,
    messaging: provide(CloudMessagingStore),
    device: DevicesUtils,
    preferences,
    analytics,
    reportError: provide(CrashlyticsUtils).recordError,
  });
  return new LeaderboardStore({
    service: new LeaderboardService({
      network,
      preferences,
      settings: provide(SettingStore),
      clock,
      country,
    }),
    users: Injector.singleton(UserStore, users),
    ranking: provide(RankingStore),
    app: provide(AppLifecycle),
    clock,
    country,
  });
}
