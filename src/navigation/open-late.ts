import { Injector } from "../base/injector";
import { RouteStore } from "./route-store";

/** Opens a dialog when its code has come. An impatient player may be elsewhere by then, and doesn't meet it there. */
export async function openLate<Code>(
  coming: Promise<Code>,
  open: (code: Code) => Promise<unknown>,
): Promise<void> {
  const routes = Injector.provide(RouteStore);
  const { top } = routes;
  await routes.openWhenReady(coming, (code) => routes.top === top && open(code));
}
