import { reaction } from "mobx";
import { Injector } from "../base/injector";
import { AppLifecycle } from "../device/app-lifecycle";

/** Lets a store look at the date whenever the player comes back: phones keep a page alive for days. */
export function followDays<T extends { refresh(): void }>(store: T): T {
  const app = Injector.provide(AppLifecycle);
  reaction(
    () => app.state,
    (state) => state === "resumed" && store.refresh(),
  );
  return store;
}
