import { observer } from "mobx-react-lite";
import { type ReactNode, type Ref, useEffect, useRef } from "react";
import { argbToCss } from "../base/colour";
import { Injector } from "../base/injector";
import { type CanvasGame, GameCanvas } from "../canvas/game-canvas";
import type { LifecycleStore } from "../navigation/lifecycle-store";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import type { Background } from "../skins/game-theme";
import { colourBrowserBar } from "./colour-browser-bar";
import { GameButtons } from "./game-buttons";
import { GameLoading } from "./game-loading";
import { ImageContainer } from "./image-container";
import "./game-view.css";

interface GameViewProps {
  game: CanvasGame;
  background: Background;
  lifecycle: LifecycleStore;
  /** The height of the banner at the bottom, if there is one. */
  bannerHeight?: number;
  /** The page's content, which can shake without the background. */
  pageRef?: Ref<HTMLDivElement>;
  /** Displayed on top of the canvas. */
  children?: ReactNode;
}

/** A game's page: background and canvas. The canvas is paused while the app is in the background. */
export const GameView = observer(
  ({ game, background, lifecycle, bannerHeight, pageRef, children }: GameViewProps) => {
    const { isTopPage } = lifecycle;
    useEffect(() => {
      if (isTopPage) return colourBrowserBar(argbToCss(background.color, 1));
    }, [isTopPage, background]);
    const shown = useRef<CanvasGame>(undefined);
    if (game.isShown) shown.current = game;
    return (
      <ImageContainer item={background} className="game-view">
        <div ref={pageRef} className="game-view-table">
          <GameCanvas
            game={game}
            bannerHeight={bannerHeight}
            paused={!lifecycle.isAppSeen}
            reportError={Injector.provide(CrashlyticsUtils).recordError}
          />
          <GameButtons game={game} />
          {shown.current !== game && <GameLoading />}
          {children}
        </div>
      </ImageContainer>
    );
  },
);
