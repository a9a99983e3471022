const home = { path: "/" };
const tab = (number) => `.main-tab:nth-child(${number})`;

export const homeScreens = {
  home: { ...home, play: (phone) => phone.see(".classic") },
  "home-new": {
    ...home,
    texts: { game_over_count: 0, current_casual_game_index_local_v4: 0, casual_game_max_index_local_v4: 0 },
    cache: { challenge_calendar_event: [] },
    play: (phone) => phone.see(".classic"),
  },
  calendar: { ...home, play: (phone) => phone.press(".challenge-card header button >> nth=0") },
  collections: { path: "/challenge/reward", play: (phone) => phone.see(".collections") },
  awards: { ...home, play: (phone) => phone.press(tab(4)) },
  settings: { path: "/settings", play: (phone) => phone.see(".settings") },
  skins: { path: "/theme", play: (phone) => phone.see(".theme-page") },
  policy: {
    path: "/settings",
    async play(phone) {
      await phone.press(".settings-links button >> nth=0");
      await phone.see(".h5 iframe");
    },
  },
};
