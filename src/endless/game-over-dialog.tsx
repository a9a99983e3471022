import { type CSSProperties, useContext, useEffect, useState } from "react";
import { argbToCss, gradientToCss } from "../base/colour";
import { Injector } from "../base/injector";
import { bestScoreTitles, getGameOverRandomTitle } from "../classic/game-over-titles";
import { testerOverrides } from "../config/tester-overrides";
import { SoundUtil } from "../feedback/sound-util";
import { BoardPreview } from "../kit/board-preview";
import { BorderedText } from "../kit/bordered-text";
import { DialogUtils } from "../kit/dialog-utils";
import { FitText } from "../kit/fit-text";
import { GreenButtonContainer } from "../kit/green-button-container";
import { HomeIcon, RankingIcon, SearchIcon } from "../kit/icons";
import { ImageContainer } from "../kit/image-container";
import { LottieWidget } from "../kit/lottie-widget";
import { NumAnimWidget } from "../kit/num-anim-widget";
import { ResultCard } from "../kit/result-card";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { useTurn } from "../navigation/later";
import { RouteContext } from "../navigation/navigator-view";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import type { Board } from "../puzzle/canvas/board/board";
import { ThemeStore } from "../skins/theme-store";
import { S } from "../texts/s";
import type { GameStore } from "./game-store";
import "./game-over-dialog.css";

/** The game's result, and the button for the next game. */
export const showGameOverDialog = (
  store: GameStore,
  board: Board | undefined,
  celebrates: boolean,
): Promise<void> =>
  DialogUtils.showFullScreenDialog<void>(
    (close) => <GameOverPage store={store} board={board} celebrates={celebrates} close={close} />,
    "game_over",
    { barrierColor: 0xa0000000, transition: { name: "fade", milliseconds: 100 }, mayPop: () => false },
  );

const banners = {
  total: "assets/images/game_over/ending_banner_5.webp",
  monthly: "assets/images/game_over/ending_banner_4.webp",
  weekly: "assets/images/game_over/ending_banner_3.webp",
  none: "assets/images/game_over/ending_banner_1.webp",
};

interface GameOverPageProps {
  store: GameStore;
  board: Board | undefined;
  celebrates: boolean;
  close: () => void;
}

function GameOverPage({ store, board, celebrates, close }: GameOverPageProps) {
  // The next game starts while this page is still fading out.
  const [{ score, best, title, dealing }] = useState(() => endOf(store));
  useEffect(() => {
    const sounds = Injector.provide(SoundUtil);
    if (celebrates) sounds.playOnCelebrate();
    else sounds.playOnGameOver();
  }, [celebrates]);

  const { gameBgColor, gameOverButtonBgGradientColors, gameOverButtonBorderColor } =
    Injector.provide(ThemeStore).gameTheme;
  const style = {
    "--button-fill": gradientToCss(gameOverButtonBgGradientColors),
    "--button-edge": argbToCss(gameOverButtonBorderColor),
  } as CSSProperties;
  const playAgain = () => {
    store.reStartGame();
    close();
  };
  return (
    <div className="game-over" style={style}>
      <ResultCard banner={banners[best ?? "none"]} title={title}>
        {dealing}
        <BorderedText className="game-over-label">{S.score}</BorderedText>
        <BorderedText className="game-over-score">
          <NumAnimWidget target={score}>{(value) => value}</NumAnimWidget>
        </BorderedText>
        {board && (
          // The board of a light skin is partly transparent.
          <ImageContainer item={gameBgColor} className="game-over-board">
            <BoardPreview board={board} className="game-over-board-picture" />
          </ImageContainer>
        )}
        <GameOverButtons playAgain={playAgain} />
      </ResultCard>
      {celebrates && <LottieWidget path="assets/lottie/celebrate.json" delay={50} className="celebration" />}
    </div>
  );
}

/** Rendered in a frame of their own. */
function GameOverButtons({ playAgain }: { playAgain: () => void }) {
  const route = useContext(RouteContext);
  if (!useTurn()) return <span aria-busy="true" />;
  return (
    <>
      <div className="game-over-buttons">
        <TapEffectBtn aria-label={S.game_over_board} onHold={(isHeld) => route?.setHidden(isHeld)}>
          <span className="game-over-round">
            <SearchIcon />
          </span>
        </TapEffectBtn>
        <TapEffectBtn
          aria-label={S.game_over_home}
          onTap={() => Injector.provide(RouteUtils).push(routePaths.home.path())}
        >
          <span className="game-over-round">
            <HomeIcon />
          </span>
        </TapEffectBtn>
        <TapEffectBtn
          aria-label={S.leaderboard_title}
          onTap={() => Injector.provide(RouteUtils).push(routePaths.ranking.path())}
        >
          <span className="game-over-round">
            <RankingIcon />
          </span>
        </TapEffectBtn>
      </div>
      <TapEffectBtn onTap={playAgain}>
        <GreenButtonContainer className="game-over-again">
          <FitText>{S.game_over_new_game}</FitText>
        </GreenButtonContainer>
      </TapEffectBtn>
    </>
  );
}

function endOf({ engine, playTime, beatenBest: best }: GameStore) {
  const { score } = engine;
  const title = best ? bestScoreTitles[best] : getGameOverRandomTitle(Math.random);
  const { isDifficultDebugMode, difficultCurve } = testerOverrides.current ?? {};
  const dealing =
    isDifficultDebugMode &&
    `${difficultCurve?.name ?? ""}  Step:${engine.step} Duration:${playTime.total / 1000}`;
  return { score, best, title, dealing };
}
