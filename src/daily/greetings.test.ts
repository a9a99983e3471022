/*
 * Checks when the daily dialogs open by themselves, with Greetings itself running on mocked ads,
 * config and dialogs. setUp takes the objects from chestsGreeting and signInGreeting and overrides
 * their load, isDue and open, so the conditions left in them are the ones under test. A test moves
 * the shared observable state through change and then reads the names in opened. Opening a dialog
 * sets isAtHome to false, so the player has to come home before the next one can open.
 */
import { observable, runInAction } from "mobx";
import { expect, onTestFinished, test, vi } from "vitest";
import type { ConfigRecord } from "../config/config-record";
import { Greetings } from "../home/greetings";
import { chestsGreeting } from "./chests/chests-greeting";
import { signInGreeting } from "./sign-in/sign-in-greeting";

function setUp({ dailyGift = false, isSettled = true, hasAds = true } = {}) {
  const state = observable({ isAtHome: true, hasVideo: false });
  const opened: string[] = [];
  const once = (name: string) => {
    // The mock has already recorded the current call when its body runs, so the first call sees a
    // count of 1 and answers true, and later ones answer false.
    const isDue = vi.fn(async () => isDue.mock.calls.length === 1);
    const open = () => {
      opened.push(name);
      state.isAtHome = false;
    };
    return { load: async () => {}, isDue, open: () => runInAction(open) };
  };
  const ads = {
    hasAds,
    isRewardVideoLoaded: async () => state.hasVideo,
    // A getter, so that MobX tracks the read; a plain property would keep the initial false.
    get isRewardVideoOnlyLoaded() {
      return state.hasVideo;
    },
  };
  const remoteConfig = { read: <T>({ fallback }: ConfigRecord<T>) => ({ ...fallback, dailyGift }) };
  const signIn = { ...signInGreeting({ isSettled: async () => isSettled }, ads), ...once("sign-in") };
  const chests = { ...chestsGreeting(remoteConfig), ...once("chests") };
  const greetings = new Greetings([chests, signIn], {
    isAtHome: () => state.isAtHome,
    ads,
    analytics: { logEvent: () => {} },
    reportError: (error) => {
      throw error;
    },
  });
  const change = async (changes: Partial<typeof state>) => {
    runInAction(() => Object.assign(state, changes));
    // The timer fires after the promise callbacks that are already queued, which lets the
    // greetings' chain of awaits run before a test looks at opened.
    await new Promise((resolve) => setTimeout(resolve));
  };
  onTestFinished(greetings.begin());
  return { greetings, signIn, opened, change };
}

test("the sign-in opens once a video is ready and the player is at home, and only then counts as shown", async () => {
  const { signIn, opened, change } = setUp();
  await change({ isAtHome: false });
  await change({ hasVideo: true });
  expect(signIn.isDue).not.toHaveBeenCalled();
  await change({ isAtHome: true });
  expect(opened).toEqual(["sign-in"]);
  // The video is still ready here, so it is isDue's second answer that keeps the dialog shut.
  await change({ isAtHome: true });
  expect(opened).toEqual(["sign-in"]);
});

test("without ads, the sign-in doesn't wait for a video", async () => {
  const { opened, change } = setUp({ hasAds: false });
  await change({});
  expect(opened).toEqual(["sign-in"]);
});

test("if the chests are switched on, they open first, and the sign-in after them", async () => {
  const { opened, change } = setUp({ dailyGift: true });
  await change({ hasVideo: true });
  expect(opened).toEqual(["chests"]);
  await change({ isAtHome: true });
  expect(opened).toEqual(["chests", "sign-in"]);
});

test("a dialog doesn't open if the player has left home while its code was loading", async () => {
  const { signIn, opened, change } = setUp();
  // isDue has to stay uncalled too, because its first call uses up the one true answer.
  signIn.load = () => change({ isAtHome: false });
  await change({ hasVideo: true });
  await change({});
  expect(opened).toEqual([]);
  expect(signIn.isDue).not.toHaveBeenCalled();
});

test("after a game, the sign-in opens while the player looks at the result", async () => {
  const { greetings, opened, change } = setUp();
  await change({ isAtHome: false, hasVideo: true });
  await greetings.afterGame(() => false);
  expect(opened).toEqual([]);
  await greetings.afterGame(() => true);
  expect(opened).toEqual(["sign-in"]);
});

test("the sign-in waits for the player's consent", async () => {
  const { opened, change } = setUp({ isSettled: false });
  await change({ hasVideo: true });
  expect(opened).toEqual([]);
});
