import { gameTab, type HomeParts } from "../home/home-parts";
import { S } from "../texts/s";

/**
 * What the modes add to home:
 *
 *     boxes: [JigsawBox], // <HomeBox colour="purple" picture={…} title={S.casual_name} onTap={…} />
 *     buttons: [SignInBtn], // <HomeIconBtn picture="sign" label={…} hasNews={…} onTap={…} />
 *     signIn: { isDue: () => …, open: () => … },
 */
export const homeParts: HomeParts = {
  tabs: [
    {
      icon: "shop",
      label: () => S.main_tab_shop,
      load: async () => (await import("../shop/purchase-page")).PurchasePage,
    },
    gameTab,
  ],
  buttons: [],
  boxes: [],
  cards: [],
  overlays: [],
  firstGames: [],
};
