import type { ComponentType } from "react";
import { S } from "../texts/s";

/**
 * What the modes add to home, which stands below them. `src/app/home-parts.ts` lists it: each list is in the order in
 * which the player sees it. A part that has nothing to show right now renders nothing, and the others close ranks.
 */
export interface HomeParts {
  /** Of the bar at the foot; one of them is `gameTab`. */
  readonly tabs: readonly HomeTab[];
  /** The player's picture, 40 pixels wide, in the upper corner beside name and level. */
  readonly avatar?: ComponentType;
  /** In the upper corner before the settings: each is a `HomeIconBtn`. */
  readonly buttons: readonly ComponentType[];
  /** Nearly square, side by side: each is a `HomeBox`. */
  readonly boxes: readonly ComponentType[];
  /** As wide as the page allows, between the boxes and the classic game. They fill the height that home gives them. */
  readonly cards: readonly ComponentType[];
  /** Whether the day's challenge is done: then the classic game draws the eye. */
  readonly isDayDone?: () => boolean;
  /** They lie over all tabs and their bar. */
  readonly overlays: readonly ComponentType[];
  /** What new players can begin with in place of the classic game. */
  readonly firstGames: readonly FirstGame[];
}

export interface HomeTab {
  /** Names its picture, assets/images/main/ic_main_tab_….webp. */
  readonly icon: "shop" | "game" | "ranking" | "achievement";
  readonly label: () => string;
  /** Fetches what fills the page above the bar, on home's own ground. Without it, this is the tab of the games. */
  readonly load?: () => Promise<ComponentType<TabPageProps>>;
}

export interface TabPageProps {
  /** Leads to the tab of the games. */
  onBack?: () => void;
}

export interface FirstGame {
  /** Its name for analytics. */
  readonly mode: "endless" | "blockJigsaw";
  readonly picture: () => string;
  readonly title: () => string;
  readonly address: string;
}

export const gameTab: HomeTab = { icon: "game", label: () => S.main_tab_game };
