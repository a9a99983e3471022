/**
 * Opens the ranking by its path or its tab, and from there the other tab and the profile. The
 * plays that need a loaded ranking go through list, which looks for a row before anything is
 * pressed.
 */
const ranking = { path: "/ranking" };
const list = (phone) => phone.see(".ranking-list .ranking-row");

async function openProfile(phone) {
  await list(phone);
  await phone.press(".ranking-profile");
  await phone.see(".profile");
}

export const rankingScreens = {
  ranking: { ...ranking, play: list },
  "ranking-tab": {
    path: "/",
    async play(phone) {
      await phone.press(".main-tab:nth-child(3)");
      await list(phone);
    },
  },
  "ranking-country": {
    ...ranking,
    async play(phone) {
      await list(phone);
      // Picks the tab by its state, not by its label, so this works in any language.
      await phone.press(".ranking-tab[aria-selected=false]");
    },
  },
  "ranking-no-network": { ...ranking, isOffline: true, play: (phone) => phone.see(".ranking-failed") },
  profile: { ...ranking, play: openProfile },
  "profile-wrong-name": {
    ...ranking,
    async play(phone) {
      await openProfile(phone);
      await phone.page.locator(".profile-name input").fill("Ada!");
      await phone.press(".profile-confirm");
      await phone.see(".toasts > *");
    },
  },
};
