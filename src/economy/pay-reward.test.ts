/*
 * Checks that changes to coins, props and preferences reach the phone together if no await
 * separates them. All of them share the same stored texts, and a spy on the phone records what is
 * written and how often.
 */
import { runInAction } from "mobx";
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { storedTextsOn } from "../../tests/support/preferences-on";
import { LocalCache } from "../storage/local-cache";
import { LocalStorage } from "../storage/local-storage";
import { preferenceKeys } from "../storage/preference-keys";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { CoinStore } from "./coin-store";
import { payReward } from "./pay-reward";
import { PropertyStore } from "./property-store";

test("coins, props and all other changes of one synchronous step are stored in one write", async () => {
  const phone = new MemoryTexts({ local_cache: '{"config_coin_balance":50}', firstInstallTime: "1" });
  const texts = storedTextsOn(phone);
  const preferences = SharedPreferenceHelper.create(texts, storedTextsOn(), new ManualClock(), vi.fn());
  const storage = new LocalStorage(new LocalCache(texts, vi.fn()), vi.fn());
  const analytics = { logEarnVirtualCurrency: vi.fn(), logSpendCredits: vi.fn() };
  const coins = new CoinStore(storage, analytics);
  const props = new PropertyStore(storage, analytics);
  // Before loading, coins would wait for their balance, and their changes would fall outside the
  // synchronous step.
  await Promise.all([coins.ready, props.ready]);
  // The spy starts only now, so that writes during the setup don't count.
  const store = vi.spyOn(phone, "store");

  // None of these promises is awaited, because that would end the step and split the changes.
  void preferences.write(preferenceKeys.gameRoundUpgradeCount, 1);
  void coins.buy(10, "refresh");
  void payReward({ coins, props }, { coin: 5, refresh: 2, rotate: 0, hint: 1, multiple: 1 }, "lucky_wheel");
  runInAction(() => props.refresh--);
  void preferences.update(preferenceKeys.wipeEventEt, (count) => count + 1);
  void preferences.remove(preferenceKeys.firstInstallTime);

  await vi.waitFor(() => expect(store).toHaveBeenCalled());
  // Coins go from 50 to 40 and then 45. Of 2 refreshes one is used up again, and the reward of 0
  // rotates leaves no entry.
  const counts = '{"config_coin_balance":45,"config_property_refresh":1,"config_property_hint":1}';
  // One call holds everything: the counts appear in both the main text and its backup, and the
  // removed key is passed as undefined.
  expect(store.mock.calls).toEqual([
    [
      new Map([
        ["game_round_upgrade_count", "1"],
        ["local_cache", counts],
        ["local_cache.bak", counts],
        ["wipe_event_et", "1"],
        ["firstInstallTime", undefined],
      ]),
    ],
  ]);
});
