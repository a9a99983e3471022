/*
 * Joins the game's canvas with the HTML above it. One opened game lives as long as the page and
 * starts playing in an effect; its observable state decides what lies over the canvas: the bar, a
 * debug widget, the reward or the celebration. Positions come from the layout of the scene on
 * view, so HTML and canvas agree.
 */
import { observer } from "mobx-react-lite";
import { type CSSProperties, useEffect, useRef, useState } from "react";
import { GameView } from "../kit/game-view";
import { LottieWidget } from "../kit/lottie-widget";
import { type LoadWidget, useDebugWidget } from "../kit/use-debug-widget";
import { casualBackground } from "./casual-background";
import { CasualGameBarWidget } from "./casual-game-bar-widget";
import { LevelFinishedWidget } from "./level-finished-widget";
import { celebrationPath, OpenedCasualGame } from "./opened-casual-game";
import "./casual-game-page.css";

interface CasualGamePageProps {
  loadDebug: LoadWidget<{ opened: OpenedCasualGame }>;
}

/** The page on which jigsaw levels are played, one after another. */
export const CasualGamePage = observer(({ loadDebug }: CasualGamePageProps) => {
  // The initialiser runs for the first render only. Creating the game directly in the body would
  // make a new one each time the page renders.
  const [opened] = useState(() => new OpenedCasualGame());
  // Claiming a reward needs this element and the coin, the target of the flight. Both are null
  // until they are mounted, and a tap before that claims nothing.
  const page = useRef<HTMLDivElement>(null);
  const coin = useRef<HTMLImageElement>(null);
  // Whatever play returns is the effect's cleanup, which React calls when the page goes away.
  useEffect(() => opened.play(), [opened]);
  const DebugWidget = useDebugWidget(loadDebug);

  const { game, lifecycle, services } = opened;
  // Undefined until the game has a scene to show; until then nothing is rendered over the canvas.
  const layout = game.seen?.scene.layout;
  // CSS variables pass the canvas's measurements to the style sheets, so a new layout moves the
  // HTML along. The cast below is needed because CSSProperties doesn't know such names.
  const style = layout && {
    "--cell": `${layout.cellWidth}px`,
    "--bar-top": `${layout.barRect.top}px`,
    "--bar-height": `${layout.barRect.height}px`,
    "--tray-top": `${layout.tray.top}px`,
    "--tray-height": `${layout.tray.height}px`,
  };
  // The celebration's sound starts with its animation, and the animation's end is reported back
  // through celebrate(false).
  return (
    <GameView
      game={game}
      background={casualBackground}
      lifecycle={lifecycle}
      bannerHeight={services.ads.bannerHeight}
      pageRef={page}
    >
      {layout && (
        <div className="casual-game" style={style as CSSProperties}>
          <CasualGameBarWidget opened={opened} coinRef={coin} />
          {DebugWidget && <DebugWidget opened={opened} />}
          {opened.offersReward && (
            <LevelFinishedWidget
              opened={opened}
              onTap={(withVideo, from) =>
                page.current && coin.current
                  ? opened.claim(withVideo, { page: page.current, from, target: coin.current })
                  : undefined
              }
            />
          )}
          {opened.showCelebrate && (
            <LottieWidget
              path={celebrationPath}
              className="celebration"
              onStart={() => services.sounds.playOnCelebrate()}
              onComplete={() => opened.celebrate(false)}
            />
          )}
        </div>
      )}
    </GameView>
  );
});
