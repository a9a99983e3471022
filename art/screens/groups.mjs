import { daily } from "./daily.mjs";
import { endless } from "./endless.mjs";
import { event } from "./event.mjs";
import { homeScreens } from "./home.mjs";
import { jigsawScreens } from "./jigsaw.mjs";
import { rankingScreens } from "./ranking.mjs";
import { rewards } from "./rewards.mjs";
import { shopScreens } from "./shop.mjs";
import { start } from "./start.mjs";
import { testers } from "./testers.mjs";

/**
 * Every page and dialog of the game by its name: what the phone has stored, the path to open, and what the player does
 * until the screen appears.
 */
export const groups = {
  start,
  home: homeScreens,
  endless,
  daily,
  jigsaw: jigsawScreens,
  event,
  rewards,
  shop: shopScreens,
  ranking: rankingScreens,
  testers,
};

/** The picture in the project's README. */
export const portrait = { game: "lively", play: (phone) => phone.hold() };
