import { observer } from "mobx-react-lite";
import type { CSSProperties, ReactNode } from "react";
import { argbToCss, gradientToCss } from "../base/colour";
import { Injector } from "../base/injector";
import type { GameTheme } from "../skins/game-theme";
import { ThemeStore } from "../skins/theme-store";
import "./gradient-box.css";
import "./theme-dialog-container.css";

interface ThemeDialogContainerProps {
  /** Replaces the player's own skin. */
  theme?: GameTheme;
  className?: string;
  children: ReactNode;
}

/** The frame of dialogs, in the skin's colours. */
export const ThemeDialogContainer = observer(
  ({ theme, className = "", children }: ThemeDialogContainerProps) => {
    const skin = theme ?? Injector.provide(ThemeStore).gameTheme;
    const [centre, rim] = skin.gameOverBgGradientColors.map((colour) => argbToCss(colour));
    const style = {
      "--fill": `radial-gradient(circle closest-side, ${centre}, ${rim} 200%)`,
      "--edge": gradientToCss(skin.gameOverBgBorderGradientColors),
      "--shadow": argbToCss(skin.gameOverBgShadowColor),
    } as CSSProperties;
    return (
      <div className={`gradient-box theme-dialog ${className}`} style={style}>
        {children}
      </div>
    );
  },
);
