import { Injector } from "../base/injector";
import { fetchNamedPictures } from "../navigation/named-pictures";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";

const preload = (address: string) => Injector.provide(RouteUtils).preload(address);

/** Where players go first, in that order. */
const places = [
  // It may lie under the first lessons, or under the page that a link has opened.
  () => preload(routePaths.home.base),
  () => import("../home/guide-game-mode-dialog"),
  () => preload(routePaths.endless.base),
  async () => {
    const { homeParts } = await import("./home-parts");
    for (const { load } of homeParts.tabs) await load?.();
  },
  () => preload(routePaths.casualGame.base),
];

/** Code and pictures come while the player is still busy with the first page. */
export async function fetchAhead(): Promise<void> {
  for (const fetchPlace of places) {
    await fetchPlace();
    await fetchNamedPictures();
  }
}
