/*
 * Tests `CachedRemoteConfig` together with the real `fetchConfigFile`, on top of a stubbed
 * `fetch`, a map as the device's storage and a clock wound by hand. The map and the clock outlive
 * a config object, so calling `start` again stands for the next launch of the app. Covered are the
 * precedence over defaults, the interval between requests, and answers or stored texts that can't
 * be read.
 */
import { afterEach, expect, test, vi } from "vitest";
import { ManualClock } from "../../../tests/support/manual-clock";
import { CachedRemoteConfig } from "./cached-remote-config";
import { fetchConfigFile } from "./config-file";

const limits = { timeout: 15_000, minimumInterval: 7_200_000 };

afterEach(() => vi.unstubAllGlobals());

function setUp(file: () => Response) {
  const clock = new ManualClock(1e12);
  const kept = new Map<string, string>();
  const store = {
    get: async ({ key }: { key: string }) => ({ value: kept.get(key) ?? null }),
    set: async ({ key, value }: { key: string; value: string }) => void kept.set(key, value),
  };
  // `file` is called for each request, because the body of a `Response` can be read only once.
  const fetched = vi.fn(async () => file());
  vi.stubGlobal("fetch", fetched);
  const source = { fetch: (timeout: number) => fetchConfigFile("config.json", timeout) };
  const start = () => new CachedRemoteConfig(source, store, clock);
  return { clock, kept, fetched, start };
}

test("fetched values override defaults, and are kept for the next start", async () => {
  const { clock, fetched, start } = setUp(() =>
    Response.json({ game_reborn_config: { count: 1 }, price: "12", note: "new" }),
  );
  const first = start();
  await first.restore();
  first.setDefaults({ price: 10, big: 1 });
  expect(first.getInt("price")).toBe(10);
  await first.fetchAndActivate(limits);
  const texts = ["game_reborn_config", "price", "note", "big", "absent"].map((key) => first.getString(key));
  // An object comes back as its JSON text, the fetched "12" wins over the default 10, and the
  // default 1 is returned as text.
  expect(texts).toEqual(['{"count":1}', "12", "new", "1", ""]);
  expect([first.getInt("price"), first.getInt("note"), first.getInt("absent")]).toEqual([12, 0, 0]);

  const second = start();
  await second.restore();
  expect(second.getString("note")).toBe("new");
  // One millisecond before the interval ends, the second launch must still rely on the time kept
  // by the first. The next millisecond completes the interval, and a request is made.
  clock.wind(limits.minimumInterval - 1);
  await second.fetchAndActivate(limits);
  expect(fetched).toHaveBeenCalledTimes(1);
  clock.wind(1);
  await second.fetchAndActivate(limits);
  expect(fetched).toHaveBeenCalledTimes(2);
});

test("an unreadable answer changes nothing", async () => {
  // The first answer is good. The others fail in different ways: no JSON, valid JSON with an error
  // status, and JSON that isn't an object with keys.
  const answers = [
    Response.json({ price: 12 }),
    new Response("<!doctype html>"),
    new Response("{}", { status: 404 }),
    Response.json([]),
  ];
  const { clock, kept, start } = setUp(() => answers.shift() ?? Response.error());
  const config = start();
  await config.fetchAndActivate(limits);
  for (const _ of [1, 2, 3]) {
    // Without this the interval since the good answer would suppress the request, and nothing
    // would be rejected.
    clock.wind(limits.minimumInterval);
    await expect(config.fetchAndActivate(limits)).rejects.toThrow();
    expect(config.getInt("price")).toBe(12);
  }
  // "{" is incomplete JSON. Restoring it must not throw, and leaves the key without a value.
  for (const key of kept.keys()) kept.set(key, "{");
  const next = start();
  await next.restore();
  expect(next.getString("price")).toBe("");
});
