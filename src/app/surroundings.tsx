import { observer } from "mobx-react-lite";
import type { CSSProperties } from "react";
import { argbToCss } from "../base/colour";
import { Injector } from "../base/injector";
import { ImageContainer } from "../kit/image-container";
import { ThemeStore } from "../skins/theme-store";
import "./surroundings.css";

/** What a window shows that isn't shaped like a phone held upright: the skin's ground goes on beside the game. */
export const Surroundings = observer(() => {
  const { gameBgColor, gameBarScoreBgColor } = Injector.provide(ThemeStore).gameTheme;
  return (
    <>
      <ImageContainer item={gameBgColor} className="side-ground">
        <div
          className="side-veil"
          style={{ "--dark": argbToCss(gameBarScoreBgColor, 0.7) } as CSSProperties}
        />
      </ImageContainer>
      <svg className="turn-sign" viewBox="0 0 48 48" aria-hidden="true">
        <rect x="14" y="4" width="20" height="40" rx="5" />
        <path d="M22 39h4" />
      </svg>
    </>
  );
});
