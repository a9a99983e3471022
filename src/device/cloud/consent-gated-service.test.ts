/*
 * Tests the consent gate with a fake service that writes down what reaches it. `heard` collects
 * both the switching ("begin", "stop") and the logged texts in one list, so the tests can check
 * their order relative to each other. Calls go through `front`, as they do in the app.
 */
import { expect, test, vi } from "vitest";
import { ConsentGatedService } from "./consent-gated-service";

/**
 * The `log` parameter runs after the text is recorded, which lets a test make the service fail in
 * the middle of a call.
 */
function setUp(log = async (_: string) => {}) {
  const heard: string[] = [];
  const onError = vi.fn();
  const connect = vi.fn(async () => ({
    allow: async (isAllowed: boolean) => void heard.push(isAllowed ? "begin" : "stop"),
    async log(text: string) {
      heard.push(text);
      await log(text);
      return "answer";
    },
  }));
  const service = new ConsentGatedService(connect, onError);
  return { heard, onError, connect, service, log: (text: string) => service.front.log(text) };
}

test("calls from before the player's consent are sent afterwards, in order", async () => {
  const { heard, connect, service, log } = setUp();
  const first = log("1");
  void log("2");
  // Gives pending promise callbacks a turn, so that a connection made too early would show.
  await Promise.resolve();
  expect(connect).not.toHaveBeenCalled();
  service.allow(true);
  // Made while the service is still connecting; it must line up behind the two waiting calls
  // rather than overtake them.
  const last = log("3");
  expect([await first, await last]).toEqual(["answer", "answer"]);
  expect(heard).toEqual(["begin", "1", "2", "3"]);
});

test("a refusal reaches the service and nothing else does, until the player changes their mind", async () => {
  const { heard, service, log } = setUp();
  const first = log("1");
  service.allow(false);
  expect([await first, await log("2")]).toEqual([undefined, undefined]);
  service.allow(true);
  await log("3");
  service.allow(false);
  await log("4");
  // Neither "1", which was waiting at the refusal, nor "2" and "4", made after one, was kept for
  // later.
  expect(heard).toEqual(["stop", "begin", "3", "stop"]);
});

test("calls to a failing service return `undefined`, and its errors don't reach the callers", async () => {
  const { onError, service, log } = setUp(async () => {
    throw new Error("broken");
  });
  service.allow(true);
  expect(await log("1")).toBeUndefined();
  const absent = new ConsentGatedService(() => Promise.reject(new Error("not there")), onError);
  absent.allow(true);
  expect(await (absent.front as { log(): unknown }).log()).toBeUndefined();
  // One error is from the broken call and one from the failed connection. The call to `absent`
  // adds none, as it finds no service.
  expect(onError).toHaveBeenCalledTimes(2);
});
