import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { untilCalm } from "../base/until-calm";
import { fetchNamedPictures } from "../navigation/named-pictures";
import { routePaths } from "../navigation/route-paths";
import { RouteStore } from "../navigation/route-store";
import { RouteUtils } from "../navigation/route-utils";

const preload = (address: string) => Injector.provide(RouteUtils).preload(address);

/** Browsers stand still while they draw on a page's first canvas, which would be a game that opens. */
function drawOnFirstCanvas(): void {
  document.createElement("canvas").getContext("2d")?.fillRect(0, 0, 1, 1);
}

/** Where players go first, in that order. */
const places = [
  async () => {
    await preload(routePaths.home.base);
    void prepareHome();
  },
  () => import("../home/guide-game-mode-dialog"),
  async () => {
    await preload(routePaths.endless.base);
    // Analytics hears which difficulty is in force, whether or not the player comes to a game.
    (await import("../classic/game-services")).gameServices();
  },
  async () => {
    const { homeParts } = await import("./home-parts");
    for (const { load } of homeParts.tabs) await load?.();
  },
  () => preload(routePaths.casualGame.base),
];

/**
 * It may lie under the first lessons, or under a game that a link has opened. Making it takes longer than a frame, which
 * would come in the middle of a move.
 */
async function prepareHome(): Promise<void> {
  await untilCalm(systemClock);
  Injector.provide(RouteStore).stack[0]?.reach("arriving");
}

/**
 * Code and pictures come while the player is still busy with the first page. Each step takes longer than a frame, which no
 * move should wait for.
 */
export async function fetchAhead(): Promise<void> {
  await untilCalm(systemClock);
  drawOnFirstCanvas();
  for (const fetchPlace of places) {
    await untilCalm(systemClock);
    await fetchPlace();
    await fetchNamedPictures();
  }
}
