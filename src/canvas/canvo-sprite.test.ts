import { autorun } from "mobx";
import { afterEach, expect, test, vi } from "vitest";
import { fakeCanvas } from "../../tests/support/fake-canvas";
import { CanvoSprite } from "./canvo-sprite";
import { Pictures } from "./pictures";
import { Stage } from "./stage";

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const answer = () => new Response();

test.each([
  ["slow", () => new Promise((resolve) => setTimeout(() => resolve(answer()), 20_000))],
  ["temporarily down", async () => (Date.now() < 15_000 ? Promise.reject(new Error("offline")) : answer())],
])("a picture appears as soon as it arrives, even if the network is %s", async (_, fetch) => {
  vi.useFakeTimers({ now: 0 });
  vi.stubGlobal("fetch", fetch);
  vi.stubGlobal("createImageBitmap", async () => "picture");
  const reportError = vi.fn();
  const sprite = new CanvoSprite(new Stage(new Pictures(reportError)), "a.png");
  const drawn: unknown[] = [];
  const canvas = fakeCanvas({ drawImage: (picture: unknown) => drawn.push(picture) });
  autorun(() => sprite.render(canvas, { left: 0, top: 0, width: 1, height: 1 }));

  await vi.advanceTimersByTimeAsync(14_000);
  expect(drawn).toEqual([]);
  await vi.advanceTimersByTimeAsync(6000);
  await vi.waitFor(() => expect(drawn).toEqual(["picture"]));
  // Errors aren't reported for every frame in which the picture is missing.
  expect(reportError.mock.calls.length).toBeLessThan(6);
});
