/*
 * Tests the testers' store together with the real configuration and storage classes; only the
 * phone's texts and the remote service are fakes. A helper starts an app on a given phone and
 * service, so calling it twice with one phone acts as a restart. The tests then compare what the
 * page lists with what the game reads.
 */
import { expect, test, vi } from "vitest";
import { FakeRemoteConfig } from "../../tests/support/fake-remote-config";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { storedTextsOn } from "../../tests/support/preferences-on";
import { ActivityResConfig } from "../activity/rules/activity-resource-config";
import { GameRebornConfig } from "../config/records/game-configs";
import { RemoteConfigUtils } from "../config/remote-config-utils";
import { builtInLevels, withRemoteLevels } from "../puzzle/difficulty/difficult-levels";
import { LocalCache } from "../storage/local-cache";
import { LocalStorage } from "../storage/local-storage";
import { RemoteConfigDebugStore } from "./remote-config-debug-store";

/** A started app, with the testers' page open. */
async function start(phone: MemoryTexts, service: FakeRemoteConfig) {
  // Everything stored ends up in the phone passed in, where the next start finds it.
  const localStorage = new LocalStorage(new LocalCache(storedTextsOn(phone), vi.fn()), vi.fn());
  const remoteConfig = new RemoteConfigUtils(service, localStorage, vi.fn());
  const store = new RemoteConfigDebugStore({ localStorage, remoteConfig });
  // The page follows before the configuration is initialised, so the values that this brings must
  // reach it as an update.
  store.follow();
  await remoteConfig.reInit();
  return { remoteConfig, store };
}

test("the long defaults are listed, and change nothing when they are pinned with the others", async () => {
  const { remoteConfig, store } = await start(new MemoryTexts(), new FakeRemoteConfig());
  // The game gets no text for this key although the page lists one: the long defaults are only
  // given to the page's observer.
  expect(remoteConfig.getString("activity_res")).toBe("");
  // Adding one key stores all listed values. From here on the long defaults are real texts, which
  // the reads below must parse back to the built-in values.
  await store.changeOrAddRemoteConfig("added", "new");
  expect(remoteConfig.read(ActivityResConfig)).toEqual(ActivityResConfig.fallback);
  const levels = withRemoteLevels(builtInLevels, remoteConfig.getString("diff_level_config"));
  expect(levels).toEqual(builtInLevels);
});

test("a tester's values apply at once and after restarts, until the reset", async () => {
  const phone = new MemoryTexts();
  const service = new FakeRemoteConfig();
  service.next = { other: "fetched" };
  const { remoteConfig, store } = await start(phone, service);
  const keys = Object.keys(store.allConfig);
  expect(keys).toContain("other");

  // From here on, no fetch ends: nothing may wait for one.
  service.fetchAndActivate = () => new Promise(() => {});
  // Neither change is awaited, so the second comes before the first is stored. It must build on
  // the updated list, or it would store the old count again.
  void store.changeOrAddRemoteConfig("game_reborn_config", '{"count":1}');
  void store.changeOrAddRemoteConfig("added", "new");
  await vi.waitFor(() => expect(remoteConfig.read(GameRebornConfig).count).toBe(1));
  // The first key was listed before and keeps its place, so only the added one is new, at the end.
  expect(Object.keys(store.allConfig)).toEqual([...keys, "added"]);

  // The same phone meets a service with newer values. If the stored ones didn't win, the count
  // would be 2 and the other value "fetched later".
  const later = new FakeRemoteConfig();
  later.next = { other: "fetched later", game_reborn_config: '{"count":2}' };
  const next = await start(phone, later);
  expect(next.store.allConfig).toEqual(store.allConfig);
  expect(next.remoteConfig.read(GameRebornConfig).count).toBe(1);
  expect(next.remoteConfig.getString("added")).toBe("new");
  expect(next.remoteConfig.getString("other")).toBe("fetched");

  // Now the service's values count: 2 replaces the tester's 1, and the added key is gone. Both
  // lists of keys are sorted, as their order doesn't matter here.
  await next.store.reset();
  expect(next.remoteConfig.read(GameRebornConfig).count).toBe(2);
  expect(Object.keys(next.store.allConfig).sort()).toEqual(keys.sort());
});
