import { autorun } from "mobx";
import { appColours } from "../skins/app-colours";
import type { ThemeStore } from "../skins/theme-store";

/** Keeps the pages' CSS colours in step with the chosen skin. */
export const applySkin = (root: HTMLElement, themes: Pick<ThemeStore, "gameTheme">) =>
  autorun(() => {
    for (const [name, value] of Object.entries(appColours(themes.gameTheme)))
      root.style.setProperty(name, value);
  });
