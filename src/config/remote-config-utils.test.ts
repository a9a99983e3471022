import { boolean, object, optional } from "valibot";
import { expect, test, vi } from "vitest";
import { FakeRemoteConfig } from "../../tests/support/fake-remote-config";
import { configRecord } from "./config-record";
import { RemoteConfigUtils } from "./remote-config-utils";

const setUp = async (next: FakeRemoteConfig["next"], override?: Record<string, string>) => {
  const service = new FakeRemoteConfig();
  service.next = next;
  const storage = { override, read: async () => storage.override as never };
  const reportError = vi.fn();
  const config = new RemoteConfigUtils(service, storage, reportError);
  const atStart = config.getString("game_reborn_config");
  await config.reInit();
  return { service, storage, reportError, config, atStart };
};

test("a text is the tester's own, else the fetched one, else the built-in one", async () => {
  const offline = await setUp(new Error("offline"));
  expect(offline.atStart).toBe('{"count":3}');
  expect(offline.config.getString("game_reborn_config")).toBe('{"count":3}');

  const { config, storage } = await setUp(
    { a: "fetched", b: "fetched" },
    { a: "own", game_reborn_config: "" },
  );
  expect(["a", "b", "game_reborn_config", "task_config"].map((key) => config.getString(key))).toEqual([
    "own",
    "fetched",
    "",
    "",
  ]);

  const all = vi.fn();
  config.observeAll(all);
  expect(all).toHaveBeenLastCalledWith({ a: "own", game_reborn_config: "" });

  storage.override = undefined;
  await config.reInit();
  expect(all).toHaveBeenLastCalledWith(
    expect.objectContaining({ b: "fetched", game_max_big_candidate: "1" }),
  );
  expect(config.getString("a")).toBe("fetched");
  expect(config.getString("task_config")).toBe('{"retry":false}');
});

test("observers get the value at once and after each update, even if another observer throws", async () => {
  const { config, service, reportError } = await setUp({ a: "1" });
  const heard: unknown[] = [];
  config.observeString("a", (text) => {
    if (text === "2") throw new Error("refused");
  });
  const stop = config.observeString("a", (text) => heard.push(text));
  config.observeInt("a", (value) => heard.push(value));
  expect(heard).toEqual(["1", 1]);

  service.next = { a: "2" };
  await config.reInit();
  expect(heard.slice(-2)).toEqual(["2", 2]);
  expect(reportError).toHaveBeenCalledWith(new Error("refused"), "Refused the remote value of a");

  stop();
  service.next = { a: "3" };
  await config.reInit();
  expect(heard).not.toContain("3");
  expect(heard).toContain(3);
});

test("an unreadable record is reported once, and the last good one stays in use", async () => {
  const record = configRecord("record", object({ isOn: optional(boolean(), true) }));
  const { config, service, reportError } = await setUp({});
  const isOnAfter = async (text: string) => {
    service.next = { record: text };
    await config.reInit();
    return config.read(record).isOn;
  };

  expect(config.read(record).isOn).toBe(true);
  expect(await isOnAfter("[]")).toBe(true);
  expect(await isOnAfter('{"is_on":false,"more":1}')).toBe(false);
  expect(reportError).toHaveBeenCalledTimes(1);
  for (const malformed of ["{", "null", '{"is_on":"true"}']) expect(await isOnAfter(malformed)).toBe(false);
  config.read(record);
  expect(reportError).toHaveBeenCalledTimes(4);
  expect(await isOnAfter('{"is_on":null}')).toBe(true);
});
