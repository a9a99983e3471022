const jigsaw = (level) => ({
  path: "/casual-game",
  texts: { current_casual_game_index_local_v4: level, casual_game_max_index_local_v4: level },
});

const open = (phone) => phone.see(".casual-bar");

async function solve(phone) {
  await open(phone);
  await phone.live(async () => {
    const hand = new phone.hands.JigsawHand(phone.page, phone.size);
    await hand.sitDown();
    await hand.solve();
  });
}

export const jigsawScreens = {
  "jigsaw-first": { ...jigsaw(0), play: open },
  jigsaw: { ...jigsaw(16), play: open },
  "jigsaw-square": {
    path: "/casual-game",
    texts: { current_casual_game_index_local_v3: 12, casual_game_max_index_local_v3: 12, casual_game_max_index_local_v4: 0 },
    play: open,
  },
  "jigsaw-won": {
    ...jigsaw(1),
    async play(phone) {
      await solve(phone);
      await phone.wait(500);
    },
  },
  "jigsaw-reward": {
    ...jigsaw(4),
    async play(phone) {
      await solve(phone);
      await phone.see(".level-finished");
    },
  },
  "jigsaw-completed": {
    ...jigsaw(998),
    async play(phone) {
      await solve(phone);
      await phone.press(".level-finished-continue");
      await phone.see(".casual-completed");
    },
  },
  "jigsaw-no-network": { ...jigsaw(60), isOffline: true, play: (phone) => phone.see(".load-failed-sign") },
};
