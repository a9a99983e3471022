import { observable, runInAction } from "mobx";
import { expect, test } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { preferencesOn } from "../../tests/support/preferences-on";
import { type ConfigRecord, parseConfig } from "../config/config-record";
import { CandidateHolder } from "./candidate-holder";

const today = new Date("2026-05-13T20:00").getTime();
const yesterday = today - 24 * 60 * 60_000;
const prices = '{"free_holder":false,"holder_price":[10,20,30],"free_holder_count":2}';

/** The holder of a player with these coins. The remote value may still be loading. */
async function start({ config = prices, installedAt = today, coins = 35, texts = new MemoryTexts() }) {
  texts.texts.set("firstInstallTime", String(installedAt));
  const clock = new ManualClock(today);
  const preferences = preferencesOn(texts, clock);
  const purse = observable({
    balance: coins,
    buy: async (amount: number) =>
      runInAction(() => {
        purse.balance -= amount;
        return true;
      }),
  });
  const remote = { config };
  const read = <T>(record: ConfigRecord<T>) =>
    remote.config ? parseConfig(record.schema, remote.config) : record.fallback;
  const holder = new CandidateHolder(purse, preferences, { read }, clock);
  await holder.initialize();
  const use = (times: number) => Array.from({ length: times }, () => holder.onMoveIn());
  return { holder, purse, remote, texts, use };
}

test("a new player's first uses are free, and later ones get more expensive", async () => {
  const { holder, purse, texts, use } = await start({});
  expect(use(4)).toEqual([0, 0, 10, 20]);
  expect([purse.balance, holder.price, holder.status(false)]).toEqual([5, 30, "lock"]);

  await Promise.resolve();
  const later = await start({ texts, coins: 30 });
  expect([later.holder.price, later.holder.status(false), later.holder.status(true)]).toEqual([
    30,
    "pay",
    "exist",
  ]);
  later.holder.resetData();
  expect(later.use(1)).toEqual([10]);
});

test.each([
  ["who installed the game on an earlier day", { installedAt: yesterday }, [10, 20]],
  ["without free uses", { config: '{"free_holder":false}' }, [5, 5]],
  ["while the slot is free for everyone", { config: "", installedAt: yesterday }, [0, 0]],
])("a player %s pays %j", async (_, player, paid) => {
  expect((await start(player)).use(2)).toEqual(paid);
});

test("free uses that are configured during the first game apply from the next one on", async () => {
  const { holder, remote, use } = await start({ config: "" });
  remote.config = prices;
  expect(use(3)).toEqual([0, 0, 0]);
  holder.resetData();
  expect(use(3)).toEqual([0, 0, 10]);
});
