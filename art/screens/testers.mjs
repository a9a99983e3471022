import { testersCode } from "../studio.mjs";

/** Running games have tools of their own then. */
const debugging = { debug_enable: true };

const settings = { path: "/settings" };

async function askForCode(phone) {
  const version = await phone.see(".settings footer > span");
  await version.evaluate((element) => {
    for (let tap = 0; tap < 12; tap++) element.click();
  });
  await phone.see(".dialog-alert");
}

async function open(phone) {
  await askForCode(phone);
  await phone.page.locator(".dialog-alert input").fill(testersCode);
  await phone.press(".dialog-alert footer button:last-child");
  await phone.see(".debug-page");
}

/** What opens behind a row of the tools' page: its texts are English everywhere. */
const behind = (label) => ({
  ...settings,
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
  "testers-log": behind("Latest log records"),
};
