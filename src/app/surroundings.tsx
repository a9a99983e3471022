import { observer } from "mobx-react-lite";
import { type CSSProperties, useEffect, useRef } from "react";
import { argbToCss } from "../base/colour";
import { Injector } from "../base/injector";
import { AppLifecycle } from "../device/app-lifecycle";
import { ImageContainer } from "../kit/image-container";
import { ThemeStore } from "../skins/theme-store";
import "./surroundings.css";

/** What a window shows that isn't shaped like a phone held upright: the skin's background goes on beside the game. */
export const Surroundings = observer(() => {
  const { gameBgColor, gameBarScoreBgColor } = Injector.provide(ThemeStore).gameTheme;
  const turnSign = useRef<SVGSVGElement>(null);
  // Its style knows when it shows.
  useEffect(() => {
    const app = Injector.provide(AppLifecycle);
    const watch = new ResizeObserver(([sign]) => app.turn(sign !== undefined && sign.contentRect.width > 0));
    if (turnSign.current) watch.observe(turnSign.current);
    return () => watch.disconnect();
  }, []);
  return (
    <>
      <ImageContainer item={gameBgColor} className="side-background">
        <div
          className="side-veil"
          style={{ "--dark": argbToCss(gameBarScoreBgColor, 0.7) } as CSSProperties}
        />
      </ImageContainer>
      <svg ref={turnSign} className="turn-sign" viewBox="0 0 48 48" aria-hidden="true">
        <rect x="14" y="4" width="20" height="40" rx="5" />
        <path d="M22 39h4" />
      </svg>
    </>
  );
});
