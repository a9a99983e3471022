import { autorun } from "mobx";
import { afterEach, expect, test, vi } from "vitest";
import { AssetCache } from "./asset-cache";

class Texts extends AssetCache<string> {
  protected read = (file: Response) => file.text();
}

afterEach(() => void vi.useRealTimers());

test("nobody waits forever for a file, and only what lacks it is redrawn when it arrives late", async () => {
  vi.useFakeTimers();
  let answer = (_: Response) => {};
  vi.stubGlobal("fetch", async (address: string) =>
    address.endsWith("a") ? new Promise<Response>((resolve) => (answer = resolve)) : new Response("other"),
  );
  const texts = new Texts(vi.fn());
  const drawn: (string | undefined)[] = [];
  autorun(() => drawn.push(texts.get("a")));

  const waiting = texts.preCacheList(["a"]);
  await vi.advanceTimersByTimeAsync(10_000);
  await waiting;
  expect(await texts.preCache("b")).toBe("other");
  answer(new Response("late"));
  await vi.waitFor(() => expect(drawn).toEqual([undefined, "late"]));
});
