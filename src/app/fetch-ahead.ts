import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { untilCalm } from "../base/until-calm";
import { fetchReferencedPictures } from "../navigation/referenced-pictures";
import { routePaths } from "../navigation/route-paths";
import { RouteStore } from "../navigation/route-store";
import { RouteUtils } from "../navigation/route-utils";

const preload = (address: string) => Injector.provide(RouteUtils).preload(address);

/** Browsers block while they draw on a page's first canvas. This way, it doesn't happen when a game opens. */
function drawOnFirstCanvas(): void {
  document.createElement("canvas").getContext("2d")?.fillRect(0, 0, 1, 1);
}

/** Loads the places where players go first, in this order. */
const loaders = [
  async () => {
    await preload(routePaths.home.base);
    void prepareHome();
  },
  () => import("../home/guide-game-mode-dialog"),
  async () => {
    await preload(routePaths.endless.base);
    // Creating the services reports the current difficulty, even if the player never opens a game.
    (await import("../classic/game-services")).gameServices();
  },
  async () => {
    const { homeParts } = await import("./home-parts");
    for (const { load } of homeParts.tabs) await load?.();
  },
  () => preload(routePaths.casualGame.base),
];

/**
 * Renders home below the first lessons, or below a game that a link has opened. That takes longer than a frame, so it waits
 * until the player isn't touching anything.
 */
async function prepareHome(): Promise<void> {
  await untilCalm(systemClock);
  Injector.provide(RouteStore).stack[0]?.advanceTo("loading");
}

/**
 * Loads code and pictures while the player is still on the first page. Each step takes longer than a frame, so it waits
 * until the player isn't touching anything.
 */
export async function fetchAhead(): Promise<void> {
  await untilCalm(systemClock);
  drawOnFirstCanvas();
  for (const load of loaders) {
    await untilCalm(systemClock);
    await load();
    await fetchReferencedPictures();
  }
}
