import { skins } from "../../art/pictures/skins.mjs";
import { now } from "../../art/saved-states.mjs";
import { daily } from "../../art/screens/daily.mjs";
import { endless } from "../../art/screens/endless.mjs";
import { event } from "../../art/screens/event.mjs";
import { homeScreens } from "../../art/screens/home.mjs";
import { jigsawScreens } from "../../art/screens/jigsaw.mjs";
import { rankingScreens } from "../../art/screens/ranking.mjs";
import { rewards } from "../../art/screens/rewards.mjs";
import { shopScreens } from "../../art/screens/shop.mjs";
import { start } from "../../art/screens/start.mjs";
import type { Screen } from "../../bench/phone";
import { second } from "../../src/base/clock";
import { type Random, randomInt, randomItem } from "../../src/base/random";

interface Group {
  readonly screens: Readonly<Record<string, Screen & { readonly play?: unknown }>>;
  /** The path of the game, if these screens open on another page first. Half of the visits start there. */
  readonly game?: string;
}

const groups: readonly Group[] = [
  { screens: start },
  { screens: endless },
  { screens: daily, game: "/challenge/v2/20270114" },
  { screens: jigsawScreens },
  { screens: event, game: "/activity-game" },
  { screens: { ...homeScreens, ...rewards } },
  { screens: { ...shopScreens, ...rankingScreens } },
];

const sizes = [
  { width: 390, height: 844 },
  { width: 360, height: 512 },
];

/** The screen's own coins and props, none at all, or plenty. */
const purses = [
  {},
  { config_coin_balance: 0, config_property_rotate: 0, config_property_refresh: 0 },
  { config_coin_balance: 99_999, config_property_rotate: 50, config_property_refresh: 50 },
];

const midnight = new Date(now).setHours(24, 0, 0, 0);

/** A phone in a random state, sometimes just before midnight. */
export function randomStart(random: Random) {
  const any = <T>(items: readonly T[]) => randomItem(random, items) as T;
  const { screens, game } = any(groups);
  const [name, screen] = any(Object.entries(screens));
  return {
    name,
    size: any(sizes),
    path: (any([true, false]) && game) || screen.path || "/endless",
    hasBadNetwork: any([true, false]),
    past: {
      ...screen,
      time: any([now, midnight - randomInt(random, 60) * second]),
      skin: any(Object.keys(skins)),
      cache: { ...screen.cache, ...any(purses) },
    },
  };
}
