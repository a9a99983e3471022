import { observer } from "mobx-react-lite";
import { type ReactNode, type Ref, useEffect, useRef } from "react";
import { argbToCss } from "../base/colour";
import { Injector } from "../base/injector";
import { type CanvasGame, GameCanvas } from "../canvas/game-canvas";
import type { LifecycleStore } from "../navigation/lifecycle-store";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import type { Ground } from "../skins/game-theme";
import { colourBrowserBar } from "./colour-browser-bar";
import { GameButtons } from "./game-buttons";
import { GameOnItsWay } from "./game-on-its-way";
import { ImageContainer } from "./image-container";
import "./game-view.css";

interface GameViewProps {
  game: CanvasGame;
  ground: Ground;
  lifecycle: LifecycleStore;
  /** How high the banner at its foot is, where there is one. */
  bannerHeight?: number;
  /** What stands on the ground. It may shake, and the ground stays. */
  pageRef?: Ref<HTMLDivElement>;
  /** Lies over the canvas. */
  children?: ReactNode;
}

/** A page that is played on: its ground and its canvas, which sleeps while the app is in the background. */
export const GameView = observer(
  ({ game, ground, lifecycle, bannerHeight, pageRef, children }: GameViewProps) => {
    const { isTopPage } = lifecycle;
    useEffect(() => {
      if (isTopPage) return colourBrowserBar(argbToCss(ground.color, 1));
    }, [isTopPage, ground]);
    const shown = useRef<CanvasGame>(undefined);
    if (game.isShown) shown.current = game;
    return (
      <ImageContainer item={ground} className="game-view">
        <div ref={pageRef} className="game-view-table">
          <GameCanvas
            game={game}
            bannerHeight={bannerHeight}
            paused={!lifecycle.isAppSeen}
            reportError={Injector.provide(CrashlyticsUtils).recordError}
          />
          <GameButtons game={game} />
          {shown.current !== game && <GameOnItsWay />}
          {children}
        </div>
      </ImageContainer>
    );
  },
);
