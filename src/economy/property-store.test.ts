import { runInAction } from "mobx";
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import type { StoredKey } from "../storage/stored-key";
import { PropertyStore } from "./property-store";

async function start(stored: Record<string, number>) {
  const writes: [string, unknown][] = [];
  const storage = {
    read: async <T, Absent>({ name, absent }: StoredKey<T, Absent>) => (stored[name] ?? absent) as T | Absent,
    write: async <T>({ name }: StoredKey<T, unknown>, value: T) => void writes.push([name, value]),
  };
  const clock = new ManualClock();
  const analytics = { logEarnVirtualCurrency: vi.fn() };
  return { props: new PropertyStore(storage, analytics, clock), clock, writes, analytics };
}

/** Lets the promises that nothing holds up go on. */
const settled = () => new Promise((resolve) => setImmediate(resolve));

test("a count is stored 200 ms after its last change, and at once when the page is hidden", async () => {
  const { props, clock, writes } = await start({ config_property_rotate: 3 });
  await props.ready;
  expect(props.rotate).toBe(3);

  const spend = () => runInAction(() => props.rotate--);
  spend();
  clock.wind(150);
  spend();
  clock.wind(150);
  await settled();
  expect(writes).toEqual([]);
  clock.wind(50);
  await settled();
  expect(writes).toEqual([["config_property_rotate", 1]]);

  runInAction(() => {
    props.hint = 2;
  });
  await props.flush();
  expect(writes.slice(1)).toEqual([["config_property_hint", 2]]);
  clock.wind(1000);
  await settled();
  expect(writes).toHaveLength(2);
});

test("props that come before the stored counts have loaded come on top of them", async () => {
  const { props, writes } = await start({ config_property_rotate: 3, config_property_refresh: 1 });
  await props.rewarded("guide", { rotate: 2 });
  expect([props.rotate, props.refresh]).toEqual([5, 1]);
  expect(writes).toEqual([["config_property_rotate", 5]]);
});

test("a reward is stored at once, and only what was given is reported", async () => {
  const { props, writes, analytics } = await start({});
  await props.rewarded("grand_reward", { refresh: 1, hint: 0, rotate: -2 });
  expect([props.refresh, props.hint, props.rotate]).toEqual([1, 0, 0]);
  expect(analytics.logEarnVirtualCurrency).toHaveBeenCalledExactlyOnceWith("grand_reward", 1, "refresh");
  expect(writes).toEqual([["config_property_refresh", 1]]);
});
