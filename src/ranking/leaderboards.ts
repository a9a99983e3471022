import { CloudMessagingStore } from "../backend/cloud-messaging-store";
import { NetworkHelper } from "../backend/network-helper";
import { UserStore } from "../backend/user-store";
import { Injector } from "../base/injector";
import { deployment } from "../device/deployment";
import { DevicesUtils } from "../device/devices-utils";
import { appServices } from "../services/app-services";
import { LeaderboardService } from "./leaderboard-service";
import { LeaderboardStore } from "./leaderboard-store";

/** The leaderboards and the player's account. The first call starts both. */
export const leaderboards = (): LeaderboardStore => Injector.provideOnce(LeaderboardStore, open);

function open(): LeaderboardStore {
  const services = appServices();
  const country = DevicesUtils.countryCode();
  const network = new NetworkHelper(
    { address: deployment.server, appId: deployment.appId },
    services.analytics,
  );
  const messaging = Injector.provide(CloudMessagingStore);
  const users = new UserStore({ ...services, network, messaging, device: DevicesUtils });
  return new LeaderboardStore({
    ...services,
    service: new LeaderboardService({ ...services, network, country }),
    users: Injector.singleton(UserStore, users),
    country,
  });
}
