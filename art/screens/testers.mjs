/*
 * Opens the testers' tools, either through the settings or inside a game. The way through the
 * settings is a chain: askForCode brings up the dialog, open enters the code, and toolOf presses
 * one tile on the page behind it. The entries for games skip the code and store debug_enable
 * instead.
 */
import { testersCode } from "../studio.mjs";

/** Shows the tools in games. */
const debugging = { debug_enable: true };

const settings = { path: "/settings" };

async function askForCode(phone) {
  const version = await phone.see(".settings footer > span");
  await version.evaluate((element) => {
    // All eleven clicks run within one call in the page, so no round trip slows them down between
    // taps.
    for (let tap = 0; tap < 11; tap++) element.click();
  });
  await phone.see(".dialog-alert");
}

/**
 * Relies on askForCode having left the dialog open, as the input and the button are looked up
 * inside it.
 */
async function open(phone) {
  await askForCode(phone);
  await phone.page.locator(".dialog-alert input").fill(testersCode);
  await phone.press(".dialog-alert footer button:last-child");
  await phone.see(".debug-page");
}

/** Opens a row of the testers' page, whose texts are English in all languages. */
const toolOf = (label) => ({
  ...settings,
  // The label stands between double quotes in the selector, so it must not contain any itself.
  async play(phone) {
    await open(phone);
    await phone.press(`.debug-tile:has-text("${label}")`);
  },
});

export const testers = {
  "testers-code": { ...settings, play: askForCode },
  testers: { ...settings, play: open },
  "testers-levels": {
    path: "/casual-game",
    texts: debugging,
    async play(phone) {
      await phone.press(".game-debug-btn button");
      await phone.press('.debug-tile:has-text("level debug")');
    },
  },
  "testers-jigsaw": {
    path: "/casual-game",
    texts: debugging,
    play: (phone) => phone.press(".game-debug-btn button"),
  },
  "testers-garden": {
    path: "/activity-progress",
    texts: debugging,
    play: (phone) => phone.see(".garden-debug"),
  },
  "testers-log": toolOf("Log Stack"),
  "testers-config": toolOf("Remote Config"),
  "testers-config-value": {
    ...settings,
    async play(phone) {
      // This play doesn't use `this`, so it can be borrowed from a new entry and continued with
      // one more press.
      await toolOf("Remote Config").play(phone);
      await phone.press(".config-tile >> nth=0");
    },
  },
  "testers-difficulty": toolOf("Test Difficult"),
  "testers-dealing": { path: "/endless", texts: { ...debugging, debug_info_visible: true } },
  "testers-history": toolOf("Classic history"),
  "testers-link": toolOf("Test DeepLink"),
  "testers-level": toolOf("Modify Level"),
  "testers-quality": toolOf("Game quality Debug"),
  "testers-consent": toolOf("Funding Choice Debug"),
};
