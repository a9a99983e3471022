/*
 * Shows the level that `OpenedActivityGame` currently offers, and replaces the whole view when
 * that object moves on. The page is an observer, so changes of the level, its opening or the
 * celebration render it again without any state of its own. It shows one of three views: a notice
 * that nothing is available, a loading screen, or the board with its overlays.
 */
import { runInAction } from "mobx";
import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { addressOf } from "../../base/address-of";
import { BackBtnV2 } from "../../kit/back-btn-v2";
import { BlockAppBar } from "../../kit/block-app-bar";
import { GameLoading } from "../../kit/game-loading";
import { GameView } from "../../kit/game-view";
import { ImageContainer } from "../../kit/image-container";
import { LottieWidget } from "../../kit/lottie-widget";
import { type LoadWidget, useDebugWidget } from "../../kit/use-debug-widget";
import { useIsInFront } from "../../navigation/navigator-view";
import { purpleGoldGem } from "../../skins/themes/purple-gold-gem";
import { S } from "../../texts/s";
import { ClassicLevel } from "./classic-level";
import { celebrationPath, OpenedActivityGame } from "./opened-activity-game";
import { TargetToast } from "./target-toast";
import "./activity-game-page.css";

interface ActivityGamePageProps {
  loadDebug: LoadWidget<{ level: ClassicLevel }>;
}

/** The levels of the running activity, one after another. */
export const ActivityGamePage = observer(({ loadDebug }: ActivityGamePageProps) => {
  // Created in the initial state so that all renders share one object. `play` only starts in the
  // effect, and what it returns is the effect's cleanup.
  const [opened] = useState(() => new OpenedActivityGame());
  useEffect(() => opened.play(), [opened]);
  const DebugWidget = useDebugWidget(loadDebug);
  const isInFront = useIsInFront();
  const { level, lifecycle, controller, services } = opened;
  // Has to come before the check for a missing level, or an empty activity would show the loading
  // screen.
  if (opened.isEmpty) {
    return (
      <ImageContainer item={purpleGoldGem.gameBgColor} className="activity-game-background">
        <BlockAppBar title={S.coming_soon_v1} leading={<BackBtnV2 />} />
        <img
          src={addressOf("assets/images/activity/activity_res_empty.webp")}
          alt=""
          className="activity-game-sprout"
        />
      </ImageContainer>
    );
  }
  if (!level) {
    return (
      <ImageContainer item={purpleGoldGem.gameBgColor} className="activity-game-background">
        <GameLoading />
      </ImageContainer>
    );
  }
  // Shown again if something else has covered the page meanwhile.
  const target = isInFront && level.isOpening && level.target;
  // Can be missing while the level itself is there, so the toast waits for both the type and the
  // target.
  const type = controller.levelState?.level?.type;
  // The toast calls this when it is over. `target` then becomes false, which removes the toast.
  // The write is wrapped because it happens outside of any MobX action.
  const endOpening = () =>
    runInAction(() => {
      level.isOpening = false;
    });
  return (
    <GameView
      game={level.game}
      background={purpleGoldGem.gameBgColor}
      lifecycle={lifecycle}
      bannerHeight={services.ads.bannerHeight}
    >
      {DebugWidget && level instanceof ClassicLevel && <DebugWidget level={level} />}
      {target && type && <TargetToast type={type} target={target} onEnd={endOpening} />}
      {opened.showCelebrate && <LottieWidget path={celebrationPath} className="celebration" />}
    </GameView>
  );
});
