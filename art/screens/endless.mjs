import { now } from "../saved-states.mjs";

/** The next wipe completes a daily task. */
const almostDone = {
  task_cur_daily_time: now,
  task_cur_daily_task: { taskList: [{ taskType: "score", score: 1000, progress: 0.98 }], addScore: 980 },
};

/** The player can't pay for a prop. */
const broke = { config_coin_balance: 0, config_property_rotate: 0, config_property_refresh: 0 };

const rotateProp = ({ layout: { propRow } }) => ({ ...propRow, width: 2.32 * propRow.height });
const refreshProp = (phone) => {
  const { left, width, ...prop } = rotateProp(phone);
  return { ...prop, width, left: left + phone.layout.propRow.width - width };
};

const runOutOf = (prop) => ({
  cache: broke,
  async play(phone) {
    // Wait for a video: without one, the shop opens.
    await phone.wait(3000);
    await phone.tap(prop(phone));
    await phone.see(".exchange");
  },
});

const fillAndWait = (milliseconds) => async (phone) => {
  await phone.fill();
  await phone.wait(milliseconds);
};

async function waitForOffer(phone) {
  await phone.page.clock.fastForward(35_000);
  await phone.see(".middle-offer-free");
}

async function beatBest(phone) {
  await phone.fill();
  await phone.see(".rating");
}

async function loseGame(phone) {
  await phone.see(".revive");
  await phone.press(".revive .dialog-close-place");
}

export const endless = {
  game: {},
  tray: { game: "sizes" },
  preview: { play: (phone) => phone.hold() },
  wipe: { play: fillAndWait(260) },
  praise: { play: fillAndWait(520) },
  "four-lines": { game: "fourLines", play: fillAndWait(1000) },
  "wipe-offer": { game: "fourLines", play: fillAndWait(4000) },
  "video-offer": { play: waitForOffer },
  "video-question": {
    async play(phone) {
      await waitForOffer(phone);
      await phone.press(".middle-offer-free");
      await phone.see(".coin-hint");
    },
  },
  menu: { play: (phone) => phone.tap(phone.layout.menu) },
  "task-guide": {
    texts: { task_first_complete_guide: null, ...almostDone },
    async play(phone) {
      await phone.fill();
      await phone.see(".task-guide");
    },
  },
  "exchange-rotate": runOutOf(rotateProp),
  "exchange-refresh": runOutOf(refreshProp),
  "round-reward": {
    game: "roundEnd",
    async play(phone) {
      await phone.fill();
      await phone.see(".round-reward");
      await phone.wait(3000);
    },
  },
  best: { game: "best", play: fillAndWait(1200) },
  rating: { game: "best", texts: { rating_last_pop_at: null }, play: beatBest },
  "rating-comment": {
    game: "best",
    texts: { rating_last_pop_at: null },
    async play(phone) {
      await beatBest(phone);
      await phone.press(".rating-stars > :nth-child(3)");
    },
  },
  revive: { game: "lost", play: (phone) => phone.see(".revive") },
  over: {
    game: "lost",
    async play(phone) {
      await loseGame(phone);
      await phone.see(".game-over");
      await phone.wait(1500);
    },
  },
  "over-climb": {
    game: "lastMoveBest",
    async play(phone) {
      await phone.fill();
      await loseGame(phone);
      await phone.see(".climb");
      await phone.wait(2000);
    },
  },
  "over-best": {
    game: "lastMoveBest",
    async play(phone) {
      await phone.fill();
      await loseGame(phone);
      await phone.press(".climb-continue");
      await phone.see(".game-over");
      await phone.wait(1500);
    },
  },
};
