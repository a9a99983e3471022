import { now } from "../saved-states.mjs";

/** Levels of the first event, by their goal. After the last one of a group, the plant grows. */
const points = 0;
const flowers = 1;
const picture = 2;
const lastOfGroup = 3;
const end = 15;

const at = (level, texts) => ({
  path: "/activity-progress",
  texts: { activity_level_index: `41/${level}/${Math.trunc(now / 1000)}`, ...texts },
});

/** A saved level with this board, and a single cell in the tray. */
const left = (level, type, board, state) =>
  at(level, {
    current_activity_game: {
      a_i: "41",
      l_i: `41_${level + 1}`,
      l_t: type,
      b_d: board,
      c_l: ["1-1", "1-1,1,1", "0-1", "0-1"],
      c_m: {},
      score: 0,
      step: 5,
      duration: 1000,
      ...state,
    },
  });

/** No three cells in a row are free. */
const stripes = Array.from({ length: 100 }, (_, cell) =>
  (Math.floor(cell / 10) + cell) % 3 === 0 ? "0" : "1",
);
const almostRow = Array.from({ length: 100 }, (_, cell) => (cell < 9 ? "1:1:6" : "0"));

const garden = (phone) => phone.see(".activity-play");

const open = (phone) => phone.press(".activity-play", 0);

/** The goal is shown only for a moment. */
async function announce(phone) {
  await open(phone);
  await phone.see(".target-toast-target", 400);
}

async function begin(phone) {
  await announce(phone);
  await phone.wait(3500);
}

async function playLast(phone) {
  await open(phone);
  await phone.see(".game-canvas");
  await phone.wait(1500);
  await phone.live(() => new phone.hands.ActivityHand(phone.page, phone.size).playOne());
  await phone.see(".activity-over");
  await phone.wait(1000);
}

const lost = left(points, "score", stripes);
const won = left(lastOfGroup, "collection", almostRow, { c_m: { 6: 1, 8: 0 } });

export const event = {
  garden: { ...at(5), play: garden },
  "garden-lesson": {
    ...at(points, { activity_first_show_at: null }),
    play: (phone) => phone.see(".how-to-play"),
  },
  "garden-week": { ...at(end), play: garden },
  "garden-no-network": { ...at(end), isOffline: true, play: (phone) => phone.see(".load-failed-sign") },
  "event-points-target": { ...at(points), play: announce },
  "event-flowers-target": { ...at(flowers), play: announce },
  "event-picture-target": { ...at(picture), play: announce },
  "event-points": { ...at(points), play: begin },
  "event-flowers": { ...at(flowers), play: begin },
  "event-picture": { ...at(picture), play: begin },
  "event-lost": { ...lost, play: playLast },
  "event-again": {
    ...lost,
    async play(phone) {
      await playLast(phone);
      await phone.press(".activity-over-next", 0);
      await phone.see(".target-toast-target", 400);
    },
  },
  "event-won": { ...won, play: playLast },
  "garden-grows": {
    ...won,
    async play(phone) {
      await playLast(phone);
      await phone.press(".activity-over-next");
      await garden(phone);
      await phone.wait(1500);
    },
  },
};
