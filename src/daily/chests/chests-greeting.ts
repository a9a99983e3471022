/*
 * Describes the chests' dialog as a greeting: whether the configuration allows it, whether the
 * store finds it due, and how to open it.
 */
import { HomeUiConfig } from "../../config/records/app-configs";
import type { RemoteConfigUtils } from "../../config/remote-config-utils";
import type { Greeting } from "../../home/greetings";
import { provideDailyRewardStore } from "./provide-daily-reward-store";

/**
 * Loaded on demand; `open` reuses the module if `load` has already fetched it.
 */
const load = () => import("./daily-reward-dialog");

/** Opens the day's chests by themselves, if the remote configuration says so. */
export const chestsGreeting = (remoteConfig: Pick<RemoteConfigUtils, "read">): Greeting => ({
  mayCome: async () => remoteConfig.read(HomeUiConfig).dailyGift,
  load,
  isDue: () => provideDailyRewardStore().isAutoShowDialog(),
  open: async () => (await load()).showDailyRewardDialog(),
  failure: "daily_reward_dialog_show_error",
});
