import { afterEach, expect, test, vi } from "vitest";
import { type JsonReply, JsonWorker } from "./json-worker";

afterEach(() => vi.unstubAllGlobals());

/** The worker's own code on this thread, reached by messages that take their time. */
async function open() {
  const workers: Worker[] = [];
  const inside: { onmessage?: (event: { data: string }) => void; postMessage(reply: JsonReply): void } = {
    postMessage: (data) => queueMicrotask(() => workers.at(-1)?.onmessage?.({ data } as MessageEvent)),
  };
  vi.stubGlobal("self", inside);
  vi.resetModules();
  await import("./json-worker-loop");
  const start = () => {
    const worker = { postMessage: (data: string) => queueMicrotask(() => inside.onmessage?.({ data })) };
    workers.push(worker as unknown as Worker);
    return worker as unknown as Worker;
  };
  return { json: new JsonWorker(start), workers };
}

test("one worker, started by the first text, gives each caller its own answer", async () => {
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

test("a worker that breaks lets nobody wait, and the next text starts another", async () => {
  const { json, workers } = await open();
  const answer = json.decodeJson("[]");
  workers[0]?.onerror?.({ message: "" } as ErrorEvent);
  await expect(answer).rejects.toThrow("could not be loaded");
  expect(await json.decodeJson("[3]")).toEqual([3]);
  expect(workers).toHaveLength(2);
});
