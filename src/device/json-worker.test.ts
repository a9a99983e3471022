/*
 * Runs the worker's real message handler on the test's own thread, joined to `JsonWorker` by fake
 * workers whose messages travel as microtasks. A manual clock drives the time limit. Because
 * messages arrive only when the test awaits, it can break a worker or let its time run out before
 * a reply gets through.
 */
import { afterEach, expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { type JsonReply, JsonWorker } from "./json-worker";

afterEach(() => vi.unstubAllGlobals());

/** The worker's own code on this thread, with messages that arrive later. */
async function open() {
  const workers: Worker[] = [];
  const inside: { onmessage?: (event: { data: string }) => void; postMessage(reply: JsonReply): void } = {
    // Replies go to the newest worker. One that was given up has no `onmessage` any more, so a
    // late reply to it is dropped.
    postMessage: (data) => queueMicrotask(() => workers.at(-1)?.onmessage?.({ data } as MessageEvent)),
  };
  vi.stubGlobal("self", inside);
  // Importing the loop sets `self.onmessage`. Without the reset, a second `open` would get the
  // cached module, and its new `inside` would never receive a handler.
  vi.resetModules();
  await import("./json-worker-loop");
  const start = () => {
    const worker = {
      postMessage: (data: string) => queueMicrotask(() => inside.onmessage?.({ data })),
      terminate() {},
    };
    workers.push(worker as unknown as Worker);
    return worker as unknown as Worker;
  };
  const clock = new ManualClock();
  return { clock, json: new JsonWorker(start, clock), workers };
}

test("one worker, started by the first text, returns each caller its own result", async () => {
  const { json, workers } = await open();
  expect(workers).toHaveLength(0);
  const answers = ["[1,2]", "{", '{"a":{"b":null}}', "{}"].map((text) => json.decodeJson(text));
  expect(await Promise.allSettled(answers)).toEqual([
    { status: "fulfilled", value: [1, 2] },
    { status: "rejected", reason: expect.any(SyntaxError) },
    { status: "fulfilled", value: { a: { b: null } } },
    { status: "fulfilled", value: {} },
  ]);
  expect(workers).toHaveLength(1);
});

test("if a worker breaks or never answers, the page decodes by itself, and the next text starts a new worker", async () => {
  const { clock, json, workers } = await open();
  const onError = json.decodeJson("[1]");
  // Fails before the queued message has run, so the result must come from the page's own decoding.
  workers[0]?.onerror?.({} as ErrorEvent);
  expect(await onError).toEqual([1]);
  const unanswered = [json.decodeJson("[2]"), json.decodeJson("{")];
  // No await comes before this, so neither text has been answered when the time runs out, and both
  // are decoded on the page.
  clock.wind(5000);
  expect(await Promise.allSettled(unanswered)).toEqual([
    { status: "fulfilled", value: [2] },
    { status: "rejected", reason: expect.any(SyntaxError) },
  ]);
  expect(await json.decodeJson("[3]")).toEqual([3]);
  // The reply to "[3]" has stopped that worker's timer, so five more seconds don't end it.
  clock.wind(5000);
  expect(await json.decodeJson("[4]")).toEqual([4]);
  // The first broke, the second timed out, and the third answered both "[3]" and "[4]".
  expect(workers).toHaveLength(3);
});
