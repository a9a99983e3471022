import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { untilCalm } from "./until-calm";

test("work that takes long waits for a player's hand to rest, and for nothing where it does", async () => {
  const page = new EventTarget();
  vi.stubGlobal("window", page);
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

  page.dispatchEvent(new Event("pointermove"));
  expect(await isCalm()).toBe(false);
  await wind(1000);
  expect(await isCalm()).toBe(true);
  vi.unstubAllGlobals();
});
