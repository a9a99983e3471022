/*
 * Plays and loads sounds through a fake pool that records addresses and speeds and rejects
 * whatever has "coin" in its address. That one sound serves for both failures, loading and
 * playing, while the others show that the rest goes on. `setUp` returns the live `settings`
 * object, so a test can switch sounds on after the store of sounds was built.
 */
import { expect, test } from "vitest";
import { seededRandom } from "../base/random";
import { SoundUtil } from "./sound-util";

function setUp(isEnabledSoundEffects = true) {
  const settings = { isEnabledSoundEffects };
  const loaded: string[] = [];
  const played: string[] = [];
  const speeds: number[] = [];
  const reported: unknown[] = [];
  const pool = {
    async load(address: string) {
      if (address.includes("coin")) throw new Error("unreadable");
      loaded.push(address);
    },
    async play(address: string, speed = 1) {
      if (address.includes("coin")) throw new Error("no speaker");
      played.push(address);
      speeds.push(speed);
    },
  };
  // A fixed seed makes the random speeds of the drops the same in each run.
  const random = seededRandom(1);
  const sounds = new SoundUtil(settings, pool, random, (_, reason) => reported.push(reason));
  return { sounds, settings, loaded, played, speeds, reported };
}

test("an unreadable sound is reported, and all others load", async () => {
  const { sounds, loaded, reported } = setUp();
  await sounds.loadAll();
  // There are 19 sounds, and the coin is the one that fails.
  expect(loaded).toHaveLength(18);
  expect(loaded.slice(0, 2)).toEqual(["/assets/audio/click.mp3", "/assets/audio/motion_down.mp3"]);
  expect(reported).toEqual(["sound util load error /assets/audio/coin.mp3"]);
});

test("the player's setting mutes every sound, and a failing one does no harm", async () => {
  const { sounds, settings, played, reported } = setUp(false);
  sounds.playOnThemeChanged();
  settings.isEnabledSoundEffects = true;
  sounds.playOnBestScore();
  sounds.playOnCoin();
  // The rejection is reported in a microtask, which has run once this await continues.
  await Promise.resolve();
  expect(played).toEqual(["/assets/audio/bestscore.mp3"]);
  expect(reported).toEqual(["sound util play error"]);
});

test("the combo sound rises with each link up to an octave, and no two drops sound the same", () => {
  const { sounds, speeds } = setUp();
  for (const link of [1, 2, 3, 4, 5, 6, 7, 30]) sounds.playOnScoreAudioCombo(link);
  // `splice(0)` also empties the list, so that the checks below see the drops alone. Link 6 has
  // the last speed of the scale, 2, and links 7 and 30 are past its end and fall back to 2.
  expect(speeds.splice(0)).toEqual([1, 1.122, 1.26, 1.498, 1.682, 2, 2, 2]);

  for (let drop = 0; drop < 100; drop++) sounds.playOnMotionDown();
  expect(new Set(speeds).size).toBe(100);
  expect(Math.min(...speeds)).toBeGreaterThan(0.97);
  expect(Math.max(...speeds)).toBeLessThan(1.03);
});
