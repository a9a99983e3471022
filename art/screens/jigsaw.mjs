/**
 * Sets up jigsaw levels and plays them as far as the wanted screen. The helpers turn a level
 * index, counted from 0, into stored texts in which the current and the highest index are equal.
 * Entries that act inside a level go through open first, and only then let a JigsawHand move.
 */
const at = (catalogue, level) => ({
  [`current_casual_game_index_${catalogue}`]: level,
  [`casual_game_max_index_${catalogue}`]: level,
});
/** Only picture levels. */
const jigsaw = (level) => ({ path: "/casual-game", texts: at("local_v4", level) });
/** Picture and square levels, with a reward after every five. */
const mixed = (level) => ({
  path: "/casual-game",
  texts: { ...at("local_v4", 0), ...at("local_v3", level) },
});

const open = (phone) => phone.see(".casual-bar");

/**
 * Solves the level that the entry's texts have chosen. The bar shows that the level is open, and
 * the hand starts 1.5 seconds later.
 */
async function solve(phone) {
  await open(phone);
  await phone.wait(1500);
  await phone.live(() => new phone.hands.JigsawHand(phone.page, phone.size).solve());
}

export const jigsawScreens = {
  "jigsaw-first": { ...jigsaw(0), play: open },
  jigsaw: { ...jigsaw(16), play: open },
  "jigsaw-square": { ...mixed(3), play: open },
  "jigsaw-hint": {
    ...jigsaw(0),
    async play(phone) {
      await open(phone);
      await phone.wait(1500);
      await phone.live(() => new phone.hands.JigsawHand(phone.page, phone.size).press("hint"));
      await phone.wait(1000);
    },
  },
  "jigsaw-won": {
    ...jigsaw(1),
    async play(phone) {
      await solve(phone);
      await phone.wait(500);
    },
  },
  "jigsaw-reward": {
    ...mixed(4),
    // Index 4 is the fifth level, so solving it completes a group of five and brings the reward.
    async play(phone) {
      await solve(phone);
      await phone.see(".level-finished");
    },
  },
  "jigsaw-completed": {
    ...jigsaw(999),
    async play(phone) {
      await solve(phone);
      await phone.see(".casual-completed");
    },
  },
  "jigsaw-loading": {
    ...jigsaw(60),
    path: "/",
    isSlow: true,
    // The entry's path replaces the one from jigsaw(60), so the level is entered from the home
    // page by a press.
    async play(phone) {
      await phone.press(".home-box-purple");
      await phone.see(".load-notice");
    },
  },
  "jigsaw-no-network": { ...jigsaw(60), isOffline: true, play: (phone) => phone.see(".load-failed-sign") },
};
