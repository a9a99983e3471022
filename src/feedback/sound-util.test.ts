import { expect, test } from "vitest";
import { SoundUtil } from "./sound-util";

function setUp(isEnabledSoundEffects = true) {
  const settings = { isEnabledSoundEffects };
  const loaded: string[] = [];
  const played: string[] = [];
  const reported: unknown[] = [];
  const pool = {
    async load(address: string) {
      if (address.includes("coin")) throw new Error("unreadable");
      loaded.push(address);
    },
    async play(address: string) {
      if (address.includes("coin")) throw new Error("no speaker");
      played.push(address);
    },
  };
  const sounds = new SoundUtil(settings, pool, (_, reason) => reported.push(reason));
  return { sounds, settings, loaded, played, reported };
}

test("an unreadable sound is reported, and all others load", async () => {
  const { sounds, loaded, reported } = setUp();
  await sounds.loadAll();
  expect(loaded).toHaveLength(18);
  expect(loaded.slice(0, 2)).toEqual(["/assets/audio/click.mp3", "/assets/audio/motion_down.mp3"]);
  expect(reported).toEqual(["sound util load error /assets/audio/coin.mp3"]);
});

test("the player's switch silences every sound, and a failing one troubles nobody", async () => {
  const { sounds, settings, played, reported } = setUp(false);
  sounds.playOnThemeChanged();
  settings.isEnabledSoundEffects = true;
  sounds.playOnBestScore();
  sounds.playOnCoin();
  await Promise.resolve();
  expect(played).toEqual(["/assets/audio/bestscore.mp3"]);
  expect(reported).toEqual(["sound util play error"]);
});
