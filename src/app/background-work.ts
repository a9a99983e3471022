import { Capacitor } from "@capacitor/core";
import { reaction, when } from "mobx";
import { systemClock } from "../base/clock";
import { inTime } from "../base/in-time";
import { Injector } from "../base/injector";
import { TimerUtil } from "../base/timer-util";
import { untilCalm } from "../base/until-calm";
import { AppLifecycle } from "../device/app-lifecycle";
import type { CloudServices } from "../device/cloud/cloud-services";
import { areAvailable, reloadIfOutdated, reloadPage } from "../device/new-version";
import { showCommonToast } from "../kit/toast";
import { routePaths } from "../navigation/route-paths";
import type { RouteStore } from "../navigation/route-store";
import { Log } from "../reporting/log";
import { preferenceKeys } from "../storage/preference-keys";
import { updateActiveDays } from "../storage/preference-operations";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { language } from "../texts/language";
import { S } from "../texts/s";

declare global {
  interface Navigator {
    /** Not all browsers have it. */
    readonly connection?: { readonly saveData: boolean };
  }
}

/** Tells everything that cares when the player leaves the app and when they come back. */
export function followLifecycle({ attribution }: CloudServices): void {
  const timers = Injector.provide(TimerUtil);
  const app = Injector.provide(AppLifecycle);
  // A page may open in a tab that nobody looks at.
  if (app.state === "paused") timers.onPause();
  const countToday = () => updateActiveDays(Injector.provide(SharedPreferenceHelper), systemClock);
  void countToday();
  reaction(
    () => app.state,
    (state) => {
      Log.i(`didChangeAppLifecycleState state:${state}`, "Routes");
      if (state === "resumed") {
        attribution?.onResume();
        timers.onResume();
        void countToday();
      } else {
        attribution?.onPause();
        timers.onPause();
      }
    },
  );
}

/**
 * Many taps lead to code that is still to be fetched. A newer version may have taken its place on the server; else the
 * player hears why nothing happens.
 */
export function followMissingCode(page: Window, routes: RouteStore): void {
  const missed = new Set<string>();
  page.addEventListener("vite:preloadError", async ({ payload: { message } }) => {
    const { isAwaited } = routes;
    const isMissedAgain = missed.has(message);
    missed.add(message);
    await inTime(reloadIfOutdated());
    // Browsers don't repeat a request that was never answered, and older ones none that failed. A fresh page does.
    const files = message.match(/\bassets\/[\w-]+\.(js|css)/g) ?? [];
    if ((isAwaited || language.isAwaited) && isMissedAgain && (await inTime(areAvailable(files)))) {
      // A language can wait until the game is over. For a page, the player is waiting.
      while (!isAwaited && !(await isIdle(routes)));
      await reloadPage();
    }
    // Before the first page there is nothing to tap, and no toast to be seen.
    page.document.documentElement.classList.add("missing");
    if (isAwaited) showCommonToast(S.load_failed_network);
  });
}

const { guide, endless, casualGame, challenge, activityGame } = routePaths;
const games = [guide, endless, casualGame, challenge, activityGame];

/** Resolves when no game is open and nobody touches the screen. Returns false if a game was opened meanwhile. */
async function isIdle(routes: RouteStore): Promise<boolean> {
  const isIdle = () => !routes.stack.some(({ request }) => games.some((game) => game.match(request.name)));
  await when(isIdle);
  await untilCalm(systemClock);
  return isIdle();
}

/** The start picture turns into the first page. */
export async function showFirstPage(app: HTMLElement, routes: RouteStore): Promise<void> {
  await routes.whenShown();
  app.inert = false;
}

/**
 * Keeps the whole app on the device, and what the player has there. A phone's app has both for itself. Whoever saves data
 * gets it once they have come back: megabytes are too much for a first look.
 */
export async function keepOffline(startedAt: number): Promise<void> {
  if (!import.meta.env.PROD || Capacitor.isNativePlatform()) return;
  const installedAt = await Injector.provide(SharedPreferenceHelper).read(preferenceKeys.firstInstallTime);
  if (navigator.connection?.saveData && installedAt >= startedAt) return;
  const worker = await navigator.serviceWorker?.register("/service-worker.js");
  // Browsers look for a new version when a page starts. This one may stay open for days.
  reaction(
    () => Injector.provide(AppLifecycle).state,
    (state) => {
      // Without a network, the next time will do.
      if (state === "resumed") worker?.update().catch(() => {});
    },
  );
  // A device without space drops what pages have stored, unless they object. Some browsers ask the player about
  // that: only an installed game is worth the question.
  if (!matchMedia("(display-mode: browser)").matches) await navigator.storage?.persist();
}
