import { Capacitor } from "@capacitor/core";
import { reaction, when } from "mobx";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { TimerUtil } from "../base/timer-util";
import { untilCalm } from "../base/until-calm";
import { withTimeout } from "../base/with-timeout";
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
    /** Not supported by all browsers. */
    readonly connection?: { readonly saveData: boolean };
  }
}

/** Pauses timers while the app is in the background, and counts the days on which players open it. */
export function followLifecycle({ attribution }: CloudServices): void {
  const timers = Injector.provide(TimerUtil);
  const app = Injector.provide(AppLifecycle);
  // The page may open in a background tab.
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
 * Handles code that couldn't be loaded: reloads the page if that can help, and otherwise tells the player why nothing
 * happens.
 */
export function handleMissingCode(page: Window, routes: RouteStore): void {
  const missed = new Set<string>();
  page.addEventListener("vite:preloadError", async ({ payload: { message } }) => {
    const { isPlayerWaiting } = routes;
    const isMissedAgain = missed.has(message);
    missed.add(message);
    // The daily challenge isn't stored, so a reload would lose it. It needs no more code itself.
    const mayReload = !routes.stack.some(({ request }) => challenge.match(request.name));
    if (mayReload) await withTimeout(reloadIfOutdated());
    // Only a reload repeats an import that was never answered, and in older browsers also one that has failed.
    const files = message.match(/\bassets\/[\w-]+\.(js|css)/g) ?? [];
    if (
      mayReload &&
      (isPlayerWaiting || language.isLoading) &&
      isMissedAgain &&
      (await withTimeout(areAvailable(files)))
    ) {
      // If only a language is missing, the reload can wait until no game is open.
      while (!isPlayerWaiting && !(await isIdle(routes)));
      await reloadPage();
    }
    // Before the first page, the start picture shows the sign for a missing network instead of a toast.
    page.document.documentElement.classList.add("missing");
    if (isPlayerWaiting) showCommonToast(S.load_failed_network);
  });
}

const { guide, endless, casualGame, challenge, activityGame } = routePaths;
const games = [guide, endless, casualGame, challenge, activityGame];

/** Resolves when no game is open and the screen isn't touched: with false if a game was opened in the meantime. */
async function isIdle(routes: RouteStore): Promise<boolean> {
  const hasNoGame = () => !routes.stack.some(({ request }) => games.some((game) => game.match(request.name)));
  await when(hasNoGame);
  await untilCalm(systemClock);
  return hasNoGame();
}

/** Replaces the start picture with the first page, once that has loaded. */
export async function showFirstPage(app: HTMLElement, routes: RouteStore): Promise<void> {
  await routes.whenLoaded();
  app.inert = false;
}

/**
 * Stores the whole app in the browser for offline play, and protects the player's data there. Phone apps need neither. If
 * the browser saves data, this waits for the second visit, because it downloads megabytes.
 */
export async function keepOffline(startedAt: number): Promise<void> {
  if (!import.meta.env.PROD || Capacitor.isNativePlatform()) return;
  const installedAt = await Injector.provide(SharedPreferenceHelper).read(preferenceKeys.firstInstallTime);
  if (navigator.connection?.saveData && installedAt >= startedAt) return;
  const worker = await navigator.serviceWorker?.register("/service-worker.js");
  // Browsers check for a new version only when a page loads, and this one may stay open for days.
  reaction(
    () => Injector.provide(AppLifecycle).state,
    (state) => {
      // Without a network, it tries again next time.
      if (state === "resumed") worker?.update().catch(() => {});
    },
  );
  // Keeps the browser from deleting stored data when space runs out. Some ask the player for permission, so only installed
  // games do this.
  if (!matchMedia("(display-mode: browser)").matches) await navigator.storage?.persist();
}
