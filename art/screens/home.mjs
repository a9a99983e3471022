/**
 * Takes a phone to the home page, its tabs and the pages around it. Each entry gives a starting
 * path, some also stored texts or a cache, and a play function that presses its way on where the
 * path alone isn't enough. Every play ends with phone.see on an element of the wanted screen.
 */
const home = { path: "/" };

export const homeScreens = {
  home: { ...home, play: (phone) => phone.see(".classic") },
  "home-new": {
    ...home,
    texts: { game_over_count: 0, current_casual_game_index_local_v4: 0, casual_game_max_index_local_v4: 0 },
    cache: { challenge_calendar_event: [] },
    play: (phone) => phone.see(".classic"),
  },
  calendar: {
    ...home,
    async play(phone) {
      await phone.press(".challenge-card header button >> nth=0");
      await phone.see(".challenge-calendar");
    },
  },
  collections: { path: "/challenge/reward", play: (phone) => phone.see(".collections") },
  awards: {
    ...home,
    // Reaches through the tab bar the same .awards element that "awards-page" opens by its path.
    async play(phone) {
      await phone.press(".main-tab:nth-child(4)");
      await phone.see(".awards");
    },
  },
  "awards-page": { path: "/achievement", play: (phone) => phone.see(".awards") },
  settings: { path: "/settings", play: (phone) => phone.see(".settings") },
  skins: { path: "/theme", play: (phone) => phone.see(".theme-page") },
  policy: {
    path: "/settings",
    async play(phone) {
      await phone.press(".settings-links button >> nth=0");
      await phone.see(".h5 > :last-child");
    },
  },
};
