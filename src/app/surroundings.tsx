import { observer } from "mobx-react-lite";
import { type CSSProperties, useEffect, useRef } from "react";
import { argbToCss } from "../base/colour";
import { Injector } from "../base/injector";
import { AppLifecycle } from "../device/app-lifecycle";
import { ImageContainer } from "../kit/image-container";
import { ThemeStore } from "../skins/theme-store";
import "./surroundings.css";

/** Fills wide windows with the skin's background beside the game, and asks players to turn a phone that is held sideways. */
export const Surroundings = observer(() => {
  const { gameBgColor, gameBarScoreBgColor } = Injector.provide(ThemeStore).gameTheme;
  const rotateSign = useRef<SVGSVGElement>(null);
  // The media query in its style decides when the sign is visible.
  useEffect(() => {
    const app = Injector.provide(AppLifecycle);
    const watch = new ResizeObserver(([sign]) =>
      app.setSideways(sign !== undefined && sign.contentRect.width > 0),
    );
    if (rotateSign.current) watch.observe(rotateSign.current);
    return () => watch.disconnect();
  }, []);
  return (
    <>
      <ImageContainer item={gameBgColor} className="side-background">
        <div
          className="side-shade"
          style={{ "--dark": argbToCss(gameBarScoreBgColor, 0.7) } as CSSProperties}
        />
      </ImageContainer>
      <svg ref={rotateSign} className="rotate-sign" viewBox="0 0 48 48" aria-hidden="true">
        <rect x="14" y="4" width="20" height="40" rx="5" />
        <path d="M22 39h4" />
      </svg>
    </>
  );
});
