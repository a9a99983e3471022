import { autorun } from "mobx";
import { appColours } from "../skins/app-colours";
import type { ThemeStore } from "../skins/theme-store";

/** Gives all pages the colours of the skin that is on. */
export const wearSkin = (root: HTMLElement, themes: Pick<ThemeStore, "gameTheme">) =>
  autorun(() => {
    for (const [name, value] of Object.entries(appColours(themes.gameTheme)))
      root.style.setProperty(name, value);
  });
