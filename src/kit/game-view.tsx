import { observer } from "mobx-react-lite";
import type { ReactNode, Ref } from "react";
import { Injector } from "../base/injector";
import { type CanvasGame, GameCanvas } from "../canvas/game-canvas";
import type { LifecycleStore } from "../navigation/lifecycle-store";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import type { ThemeItem } from "../skins/game-theme";
import { ImageContainer } from "./image-container";
import "./game-view.css";

interface GameViewProps {
  game: CanvasGame;
  ground: ThemeItem;
  lifecycle: LifecycleStore;
  /** How high the banner at its foot is, where there is one. */
  bannerHeight?: number;
  pageRef?: Ref<HTMLDivElement>;
  /** Lies over the canvas. */
  children?: ReactNode;
}

/** A page that is played on: its ground and its canvas, which sleeps while the app is in the background. */
export const GameView = observer(
  ({ game, ground, lifecycle, bannerHeight, pageRef, children }: GameViewProps) => (
    <div ref={pageRef} className="game-view">
      <ImageContainer item={ground} className="game-view-ground">
        <GameCanvas
          game={game}
          bannerHeight={bannerHeight}
          paused={lifecycle.appState === "paused"}
          reportError={Injector.provide(CrashlyticsUtils).recordError}
        />
        {children}
      </ImageContainer>
    </div>
  ),
);
