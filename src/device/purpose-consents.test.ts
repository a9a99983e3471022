/*
 * Checks that reading the consent form's text doesn't disturb the game's own reads, although both
 * use one plugin with one current group. A simulated bridge keeps two groups of texts, and the
 * test spreads reads of the coins over the time that the other read takes.
 */
import { Preferences } from "@capacitor/preferences";
import { expect, test, vi } from "vitest";
import { readPurposeConsents } from "./purpose-consents";

/** An Android phone as its plugins see it: calls run one after the other. */
vi.hoisted(() => {
  const files: Record<string, Record<string, string>> = {
    CapacitorStorage: { coins: "5" },
    "org.game_preferences": { IABTCF_PurposeConsents: "1011" },
  };
  // A read that arrives while the other group is set finds no coins and gets null.
  let group = "CapacitorStorage";
  const methods: Record<string, (options: { key: string; group: string }) => unknown> = {
    getInfo: () => ({ id: "org.game" }),
    configure: (options) => {
      group = options.group;
    },
    get: ({ key }) => ({ value: files[group]?.[key] ?? null }),
  };
  const header = (name: string, ...names: string[]) => ({
    name,
    methods: names.map((method) => ({ name: method, rtype: "promise" })),
  });
  // `vi.hoisted` runs this before the imports, so Capacitor finds these globals when it loads.
  Object.assign(globalThis, {
    androidBridge: {},
    Capacitor: {
      PluginHeaders: [header("App", "getInfo"), header("Preferences", "configure", "get")],
      nativePromise: async (_: string, method: string, options: never) => methods[method]?.(options),
    },
  });
});

test("reading the form's purposes doesn't interfere with the game's own texts", async () => {
  const purposes = readPurposeConsents();
  const coins = [];
  // One read for each microtask step, to hit the moments before, between and after the three
  // calls.
  for (let step = 0; step < 50; step += 1) {
    coins.push(Preferences.get({ key: "coins" }));
    await undefined;
  }
  expect(new Set((await Promise.all(coins)).map(({ value }) => value))).toEqual(new Set(["5"]));
  expect(await purposes).toBe("1011");
});
