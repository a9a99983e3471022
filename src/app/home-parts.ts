import { gameTab, type HomeParts } from "../home/home-parts";

/**
 * What the modes add to home:
 *
 *     tabs: [
 *       { icon: "shop", label: () => S.main_tab_shop, load: async () => (await import("../shop/page")).PurchasePage },
 *       gameTab,
 *     ],
 *     boxes: [JigsawBox], // <HomeBox colour="purple" picture={…} title={S.casual_name} onTap={…} />
 *     buttons: [SignInBtn], // <HomeIconBtn picture="sign" label={…} hasNews={…} onTap={…} />
 *     signIn: { isDue: () => …, open: () => … },
 */
export const homeParts: HomeParts = {
  tabs: [gameTab],
  buttons: [],
  boxes: [],
  cards: [],
  overlays: [],
};
