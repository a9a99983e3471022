import type { ComponentType } from "react";
import { S } from "../texts/s";

/**
 * The parts that the modes, which are in higher layers, add to home. `src/app/home-parts.ts` lists them in display
 * order. A part with nothing to show renders nothing, and the others close the gap.
 */
export interface HomeParts {
  /** For the bar at the bottom; one of them is `gameTab`. */
  readonly tabs: readonly HomeTab[];
  /** The player's avatar, 40 pixels wide, in the top corner next to name and level. */
  readonly avatar?: ComponentType;
  /** In the top corner before the settings: each is a `HomeIconBtn`. */
  readonly buttons: readonly ComponentType[];
  /** Nearly square, side by side: each is a `HomeBox`. */
  readonly boxes: readonly ComponentType[];
  /** As wide as the page allows, between the boxes and the classic game. They fill the available height. */
  readonly cards: readonly ComponentType[];
  /** Whether the day's challenge is done: then the classic game's button is highlighted. */
  readonly isDayDone?: () => boolean;
  /** Displayed on top of all tabs and their bar. */
  readonly overlays: readonly ComponentType[];
  /** First games for new players, as alternatives to the classic game. */
  readonly firstGames: readonly FirstGame[];
}

export interface HomeTab {
  /** The name of its picture, assets/images/main/ic_main_tab_….webp. */
  readonly icon: "shop" | "game" | "ranking" | "achievement";
  readonly label: () => string;
  /** Loads the page above the bar, which has home's background. Without it, this is the games tab. */
  readonly load?: () => Promise<ComponentType<TabPageProps>>;
}

export interface TabPageProps {
  /** Returns to the games tab. */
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
