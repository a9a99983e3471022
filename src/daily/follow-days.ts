import { reaction } from "mobx";
import { DateUtil } from "../base/calendar";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { AppLifecycle } from "../device/app-lifecycle";

interface DaysFollower {
  /** `isBack`: the player has just returned to the app. */
  refresh(isBack?: boolean): void;
}

/** Refreshes a store whenever the date may have changed: phones keep a page open for days. */
export function followDays<T extends DaysFollower>(store: T): T {
  const app = Injector.provide(AppLifecycle);
  reaction(
    () => app.state,
    (state) => state === "resumed" && store.refresh(true),
  );
  const waitForMidnight = () => {
    const now = systemClock.now();
    systemClock.after(DateUtil.nextMidnight(now) - now + 1000, () => {
      store.refresh();
      waitForMidnight();
    });
  };
  waitForMidnight();
  return store;
}
