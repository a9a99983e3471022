/*
 * Drives `playFirst` one step at a time and records pages, the choice and the ads' delays in
 * `steps`. A pushed page stays open until `close` resolves its promise, and the pause ends when
 * the manual clock is wound.
 */
import { expect, test } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { playFirst } from "./first-play";

function setUp(game: string | undefined) {
  const clock = new ManualClock();
  const steps: string[] = [];
  const closers: (() => void)[] = [];
  const done = playFirst({
    pages: {
      push: (address) => {
        steps.push(address);
        return new Promise<void>((resolve) => closers.push(resolve));
      },
    },
    ads: {
      init: async ({ interDelay, rewardDelay } = { interDelay: 0, rewardDelay: 0 }) => {
        steps.push(`ads ${interDelay} ${rewardDelay}`);
        return true;
      },
    },
    clock,
    chooseGame: async () => {
      steps.push("choice");
      return game;
    },
  }).then(() => steps.push("done"));
  // A timer runs after the pending promise callbacks, so the code has reached its next wait by
  // then. Without it, the clock could be wound before the pause has begun.
  const settle = () => new Promise((resolve) => setTimeout(resolve));
  return { clock, steps, close: () => closers.pop()?.(), settle, done };
}

test("a new player goes through the guide and a choice into a first game, and everything else waits until it ends", async () => {
  const { clock, steps, close, settle, done } = setUp("/endless");
  close();
  await settle();
  // One millisecond short of the 300 after the guide, so the choice mustn't have come yet.
  clock.wind(299);
  await settle();
  expect(steps).toEqual(["/guide"]);
  clock.wind(1);
  await settle();
  expect(steps).toEqual(["/guide", "choice", "ads 120000 10000", "/endless"]);
  close();
  await done;
  expect(steps.at(-1)).toBe("done");
});

test("a player who chooses no game gets home at once", async () => {
  const { clock, steps, close, settle, done } = setUp(undefined);
  close();
  await settle();
  clock.wind(300);
  await done;
  // Without a game, neither the ads nor a second page is started.
  expect(steps).toEqual(["/guide", "choice", "done"]);
});
