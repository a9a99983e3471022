import { systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import { CoinStore } from "../../economy/coin-store";
import { PropertyStore } from "../../economy/property-store";
import { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import { DailyRewardStore } from "./daily-reward-store";

export const provideDailyRewardStore = (): DailyRewardStore =>
  Injector.provideOnce(
    DailyRewardStore,
    () =>
      new DailyRewardStore({
        preferences: Injector.provide(SharedPreferenceHelper),
        coins: Injector.provide(CoinStore),
        props: Injector.provide(PropertyStore),
        clock: systemClock,
        random: Math.random,
      }),
  );
