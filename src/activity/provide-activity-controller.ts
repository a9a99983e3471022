/*
 * Builds the activity controller on first request and wires it to the app's services, its
 * downloaded packs, the awards and the loader of the activity list. Later requests get the same
 * controller, and with it the same state.
 */
import { addressOf } from "../base/address-of";
import { Injector } from "../base/injector";
import { TimerUtil } from "../base/timer-util";
import { activityClock } from "../config/tester-overrides";
import { provideAchievementStore } from "../daily/awards/provide-achievement-store";
import { openPacks } from "../downloads/provide-packs";
import { appServices } from "../services/app-services";
import { ActivityAwards } from "./activity-awards";
import { ActivityController } from "./activity-controller";
import { ActivityResources } from "./activity-resources";
import { activityListPath } from "./rules/activity-list";

/** Home, the activity's pages and its levels share one controller. */
export const provideActivityController = (): ActivityController =>
  Injector.provideOnce(ActivityController, () => {
    const services = appServices();
    // The awards and the controller must receive this same resources object, so that both work
    // with one loading state.
    const packs = openPacks({ remote: "activity", local: "activity_asset" }, services);
    const resources = new ActivityResources({ ...services, packs });
    // The services are spread first so that the entries after them win, such as the activity's own
    // clock.
    return new ActivityController({
      ...services,
      clock: activityClock,
      resources,
      loadList,
      awards: new ActivityAwards(provideAchievementStore(), resources),
      timers: Injector.provide(TimerUtil),
    });
  });

/** In milliseconds. Home and the activity's pages wait for the list; after a timeout, it can be requested again. */
const timeout = 20_000;

/**
 * A fetch resolves even for a status like 404, so the status is checked before parsing. The result
 * is unknown because nothing has validated it yet.
 */
async function loadList(): Promise<unknown> {
  const file = await fetch(addressOf(activityListPath), { signal: AbortSignal.timeout(timeout) });
  if (!file.ok) throw new Error(`${activityListPath}: ${file.status}`);
  return file.json();
}
