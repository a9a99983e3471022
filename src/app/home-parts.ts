import { ActivityBtn } from "../activity/activity-btn";
import { ChallengeCardBtn } from "../challenge/home/challenge-card-btn";
import { ChallengeRewardOverlay } from "../challenge/home/challenge-reward-overlay";
import { provideChallengeStore } from "../challenge/provide-challenge-store";
import { SignInBtn } from "../daily/sign-in/sign-in-btn";
import { gameTab, type HomeParts } from "../home/home-parts";
import { CasualBtn } from "../jigsaw/casual-btn";
import { routePaths } from "../navigation/route-paths";
import { HomeAvatar } from "../ranking/home-avatar";
import { S } from "../texts/s";

/** What the modes add to home. */
export const homeParts: HomeParts = {
  tabs: [
    {
      icon: "shop",
      label: () => S.main_tab_shop,
      load: async () => (await import("../shop/purchase-page")).PurchasePage,
    },
    gameTab,
    {
      icon: "ranking",
      label: () => S.ranking,
      load: async () => (await import("../ranking/ranking-page")).RankingPage,
    },
    {
      icon: "achievement",
      label: () => S.achievement_title,
      load: async () => (await import("../activity/awards-page")).AwardsPage,
    },
  ],
  avatar: HomeAvatar,
  buttons: [SignInBtn],
  boxes: [ActivityBtn, CasualBtn],
  cards: [ChallengeCardBtn],
  overlays: [ChallengeRewardOverlay],
  isDayDone: () => provideChallengeStore().isDayDone,
  firstGames: [
    {
      mode: "blockJigsaw",
      picture: () => "assets/images/home/home_jigsaw_box.webp",
      title: () => S.casual_name,
      address: routePaths.casualGame.path(),
    },
  ],
};
