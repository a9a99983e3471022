import { provideDailyRewardStore } from "../daily/chests/provide-daily-reward-store";
import { provideSignInStore } from "../daily/sign-in/provide-sign-in-store";
import { SignInBtn } from "../daily/sign-in/sign-in-btn";
import { gameTab, type HomeParts } from "../home/home-parts";
import { S } from "../texts/s";

/**
 * What the modes add to home:
 *
 *     boxes: [JigsawBox], // <HomeBox colour="purple" picture={…} title={S.casual_name} onTap={…} />
 */
export const homeParts: HomeParts = {
  tabs: [
    {
      icon: "shop",
      label: () => S.main_tab_shop,
      load: async () => (await import("../shop/purchase-page")).PurchasePage,
    },
    gameTab,
    {
      icon: "achievement",
      label: () => S.achievement_title,
      load: async () => (await import("../daily/awards/achievement-page")).AchievementPage,
    },
  ],
  buttons: [SignInBtn],
  boxes: [],
  cards: [],
  overlays: [],
  firstGames: [],
  chests: {
    isDue: () => provideDailyRewardStore().isAutoShowDialog(),
    open: async () => (await import("../daily/chests/daily-reward-dialog")).showDailyRewardDialog(),
  },
  signIn: {
    isDue: () => provideSignInStore().isAutoShowSignDialog(),
    open: async () => (await import("../daily/sign-in/sign-in-dialog")).showSignInDialog("auto"),
  },
};
