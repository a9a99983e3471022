import { reaction } from "mobx";
import { DateUtil } from "../base/calendar";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { AppLifecycle } from "../device/app-lifecycle";

/** Lets a store look at the date whenever it may be another one: phones keep a page alive for days. */
export function followDays<T extends { refresh(): void }>(store: T): T {
  const app = Injector.provide(AppLifecycle);
  reaction(
    () => app.state,
    (state) => state === "resumed" && store.refresh(),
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
