import { systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import { CoinStore } from "../../economy/coin-store";
import { PropertyStore } from "../../economy/property-store";
import { AnalyticsUtil } from "../../reporting/analytics-util";
import { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import { followDays } from "../follow-days";
import { TaskStore } from "./task-store";

export const provideTaskStore = (): TaskStore =>
  Injector.provideOnce(TaskStore, () =>
    followDays(
      new TaskStore({
        preferences: Injector.provide(SharedPreferenceHelper),
        coins: Injector.provide(CoinStore),
        props: Injector.provide(PropertyStore),
        analytics: Injector.provide(AnalyticsUtil),
        clock: systemClock,
        random: Math.random,
      }),
    ),
  );
