import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { MortalPhone } from "./phone";

const start = 300;

/** What the phone has stored; and what the player would have without any purchase or gift. */
async function look(page: Page) {
  // Coins are shown once the game has found out what is stored.
  await page.locator(".wallet-counter-coins", { hasText: /[1-9]/ }).waitFor();
  const { coins, hints, free, videos } = await page.evaluate(() => {
    const read = (key: string) => JSON.parse(localStorage.getItem(`CapacitorStorage.${key}`) ?? "0");
    const { config_coin_balance: coins, config_property_hint: hints = 0 } = read("local_cache");
    const free = read("earn_free_coins_count");
    return { coins, hints, free, videos: read("watch_ad_earn_coins_count") };
  });
  return { hints, free, videos, worth: coins + 50 * hints - 10 * free - 30 * videos };
}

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

test("a phone that dies in the middle of a purchase, a gift or a video costs nothing and pays nothing twice", async () => {
  const phone = new MortalPhone({ stored: { local_cache: JSON.stringify({ config_coin_balance: start }) } });
  let page = await phone.open("/purchase");
  expect((await look(page)).worth).toBe(start);
  for (const { act, isDone } of deals) {
    // What came too late to be stored is tried again, with a little more time.
    for (let pause = 0, done = false; !done; pause += 100) {
      await act(page);
      await page.waitForTimeout(pause);
      await phone.kill();
      page = await phone.open("/purchase");
      const state = await look(page);
      expect(state.worth).toBe(start);
      done = isDone(state);
    }
  }
});
