import { expect, test, vi } from "vitest";
import { holdFrames, passFrames } from "../../tests/support/frames";
import { ManualClock } from "../../tests/support/manual-clock";
import { untilCalm } from "./until-calm";

test("long work waits until the player has stopped touching the screen, and starts at once if they have", async () => {
  const page = new EventTarget();
  vi.stubGlobal("window", page);
  holdFrames();
  const clock = new ManualClock();
  const isCalm = async () => {
    const answer = vi.fn();
    void untilCalm(clock).then(answer);
    for (let turn = 0; turn < 10; turn++) await Promise.resolve();
    return answer.mock.calls.length > 0;
  };
  const wind = async (milliseconds: number) => {
    for (let passed = 0; passed < milliseconds; passed += 100) {
      clock.wind(100);
      for (let turn = 0; turn < 10; turn++) await Promise.resolve();
    }
  };

  expect(await isCalm()).toBe(false);
  await wind(900);
  page.dispatchEvent(new Event("pointerdown"));
  await wind(5000);
  expect(await isCalm()).toBe(false);
  page.dispatchEvent(new Event("pointerup"));
  await wind(900);
  expect(await isCalm()).toBe(false);
  await wind(1100);
  expect(await isCalm()).toBe(true);

  passFrames(10);
  page.dispatchEvent(new Event("pointermove"));
  const gone: string[] = [];
  for (const name of ["first", "second"]) void untilCalm(clock).then(() => gone.push(name));
  await wind(1000);
  expect(await isCalm()).toBe(true);
  const see = async (frames: number) => {
    passFrames(frames);
    await new Promise((resolve) => setTimeout(resolve));
    return gone.join(" ");
  };
  expect([await see(1), await see(1), await see(3)]).toEqual(["", "first", "first second"]);
  vi.unstubAllGlobals();
});
