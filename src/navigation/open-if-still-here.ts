import { Injector } from "../base/injector";
import { RouteStore } from "./route-store";

/** Opens a dialog when its code has loaded, unless the player has gone elsewhere by then. */
export async function openIfStillHere<Code>(
  loading: Promise<Code>,
  open: (code: Code) => Promise<unknown>,
): Promise<void> {
  const routes = Injector.provide(RouteStore);
  const { top } = routes;
  await routes.openWhenReady(loading, (code) => routes.top === top && open(code));
}
