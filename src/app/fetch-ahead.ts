import { Injector } from "../base/injector";
import { fetchNamedPictures } from "../navigation/named-pictures";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";

/** Where players go first, the nearest place first: each is there at once when they come to it. */
const places = [
  // It may lie under the page that a link has opened, or under the first lessons.
  () => Injector.provide(RouteUtils).preload(routePaths.home.base),
  () => import("../home/guide-game-mode-dialog"),
  () => Injector.provide(RouteUtils).preload(routePaths.endless.base),
  async () => {
    const { homeParts } = await import("./home-parts");
    for (const { load } of homeParts.tabs) await load?.();
  },
];

/** Code and pictures, while the player is still busy with the first page. */
export async function fetchAhead(): Promise<void> {
  for (const fetchPlace of places) {
    await fetchPlace();
    await fetchNamedPictures();
  }
}
