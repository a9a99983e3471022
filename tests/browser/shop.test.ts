/*
 * Kills the phone at ever later moments of a purchase, a gift and a video, and checks that the
 * stored values always add up to the same worth. Each deal is repeated until its result has been
 * stored, and the next one continues with what the phone kept.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { KillablePhone } from "./phone";

const start = 300;

/** Reads what is stored. `worth` is what the player would have without purchases and gifts. */
async function look(page: Page) {
  // Coins appear once the stored values have loaded.
  await page.locator(".wallet-counter-coins", { hasText: /[1-9]/ }).waitFor();
  const { coins, hints, free, videos } = await page.evaluate(() => {
    // A missing key reads as 0. Taking properties from that number gives undefined, hence the
    // default for `hints`.
    const read = (key: string) => JSON.parse(localStorage.getItem(`CapacitorStorage.${key}`) ?? "0");
    const { config_coin_balance: coins, config_property_hint: hints = 0 } = read("local_cache");
    const free = read("earn_free_coins_count");
    return { coins, hints, free, videos: read("watch_ad_earn_coins_count") };
  });
  // A hint costs 50 coins, a gift brings 10 and a video 30. After buying one hint, 250 coins + 50
  // × 1 is 300 again; after a gift as well, 260 + 50 - 10 is still 300.
  return { hints, free, videos, worth: coins + 50 * hints - 10 * free - 30 * videos };
}

/**
 * Covered routes are inert, so this finds only buttons that the player can use.
 */
const claims = (page: Page) => page.locator(".route:not([inert]) button");

type State = Awaited<ReturnType<typeof look>>;

const deals: { act: (page: Page) => Promise<void>; isDone: (state: State) => boolean }[] = [
  {
    act: (page) => claims(page).filter({ hasText: "50" }).click(),
    isDone: ({ hints }) => hints > 0,
  },
  {
    async act(page) {
      await claims(page).filter({ hasText: "Claim" }).click();
      await claims(page).filter({ hasText: "Claim" }).click();
    },
    isDone: ({ free }) => free === 1,
  },
  {
    async act(page) {
      await claims(page).filter({ hasText: "Claim" }).click();
      await claims(page).filter({ hasText: "Free" }).click();
      await page.locator(".stand-in").waitFor();
      await page.locator(".stand-in").waitFor({ state: "detached" });
    },
    isDone: ({ videos }) => videos === 1,
  },
];

test("if the phone dies during a purchase, a gift or a video, no coins are lost or paid twice", async () => {
  const phone = new KillablePhone({
    stored: { local_cache: JSON.stringify({ config_coin_balance: start }) },
  });
  let page = await phone.open("/purchase");
  expect((await look(page)).worth).toBe(start);
  for (const { act, isDone } of deals) {
    // If the phone died before anything was stored, try again with a little more time.
    for (let pause = 0, done = false; !done; pause += 100) {
      await act(page);
      await page.waitForTimeout(pause);
      await phone.kill();
      page = await phone.open("/purchase");
      const state = await look(page);
      // This must hold whether or not the deal was stored. Half a purchase would show: coins paid
      // without a hint give 250, and a hint without payment gives 350.
      expect(state.worth).toBe(start);
      done = isDone(state);
    }
  }
});
