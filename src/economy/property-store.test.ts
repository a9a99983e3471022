import { runInAction } from "mobx";
import { expect, test, vi } from "vitest";
import type { StoredKey } from "../storage/stored-key";
import { PropertyStore } from "./property-store";

function start(stored: Record<string, number>) {
  const storage = {
    read: async <T, Absent>({ name, absent }: StoredKey<T, Absent>) => (stored[name] ?? absent) as T | Absent,
    write: async <T>({ name }: StoredKey<T, unknown>, value: T) => {
      stored[name] = Number(value);
    },
  };
  const analytics = { logEarnVirtualCurrency: vi.fn() };
  return { props: new PropertyStore(storage, analytics), stored, analytics };
}

test("props received before the stored counts have loaded are added to them", async () => {
  const { props, stored } = start({ config_property_rotate: 3, config_property_refresh: 1 });
  await props.rewarded("guide", { rotate: 2 });
  expect([props.rotate, props.refresh]).toEqual([5, 1]);
  expect(stored).toEqual({ config_property_rotate: 5, config_property_refresh: 1 });
});

test("once loaded, given and spent props are stored at once, and only given ones are reported", async () => {
  const { props, stored, analytics } = start({});
  await props.ready;
  void props.rewarded("grand_reward", { refresh: 1, hint: 0, rotate: -2 });
  expect([props.refresh, props.hint, props.rotate]).toEqual([1, 0, 0]);
  expect(analytics.logEarnVirtualCurrency).toHaveBeenCalledExactlyOnceWith("grand_reward", 1, "refresh");
  expect(stored).toEqual({ config_property_refresh: 1 });

  runInAction(() => props.refresh--);
  expect(stored).toEqual({ config_property_refresh: 0 });
});
