import { reaction, when } from "mobx";
import { observer } from "mobx-react-lite";
import { useEffect, useRef, useState } from "react";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { GameCanvas } from "../canvas/game-canvas";
import { LottieCache } from "../canvas/lottie-cache";
import { Pictures } from "../canvas/pictures";
import { SoundUtil } from "../feedback/sound-util";
import { VibrateUtil } from "../feedback/vibrate-util";
import { ImageContainer } from "../kit/image-container";
import { LifecycleStore } from "../navigation/lifecycle-store";
import { PuzzleGame } from "../puzzle/canvas/puzzle-game";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { ThemeStore } from "../skins/theme-store";
import { BestScoreAnimation } from "./best-score-animation";
import { showGameOverDialog } from "./game-over-dialog";
import { GameStore } from "./game-store";
import { pressGameBtn } from "./press-game-btn";
import { shakePage } from "./shake-page";
import "./game-page.css";

/** The endless game. */
export const GamePage = observer(() => {
  const [opened] = useState(openGame);
  const { store, game, lifecycle } = opened;
  const page = useRef<HTMLDivElement>(null);

  useEffect(() => {
    store.onMultiLineWipe = (lines) => page.current && shakePage(page.current, lines);
    return play(opened);
  }, [opened, store]);

  return (
    <div ref={page} className="game-page">
      <ImageContainer item={Injector.provide(ThemeStore).gameTheme.gameBgColor} className="game-page-ground">
        <GameCanvas
          game={game}
          paused={lifecycle.appState === "paused"}
          reportError={Injector.provide(CrashlyticsUtils).recordError}
        />
        <BestScoreAnimation bests={store.bests} game={game} />
      </ImageContainer>
    </div>
  );
});

type OpenedGame = ReturnType<typeof openGame>;

function openGame() {
  const store = Injector.provide(GameStore);
  const game = new PuzzleGame(store.engine, store, {
    themes: Injector.provide(ThemeStore),
    pictures: Injector.provide(Pictures),
    sounds: Injector.provide(SoundUtil),
    vibration: Injector.provide(VibrateUtil),
    animations: Injector.provide(LottieCache),
    clock: systemClock,
    random: Math.random,
  });
  const lifecycle = Injector.provideParams(LifecycleStore, "/endless");
  return { store, game, lifecycle };
}

/** Starts the game, and answers how to end it with its page. */
function play({ store, game, lifecycle }: OpenedGame): () => void {
  const isInFront = () => lifecycle.lifecycleState === "resumed";
  // A page that is on its way out takes no second tap.
  store.onClickGameBtn = (type) => isInFront() && void pressGameBtn(type, store);
  store.onRoundCompleted = (round) => void game.showRoundToast(round);
  // The shop will open here.
  store.onHolderLocked = () => Injector.provide(SoundUtil).playOnClick();

  const reactions = [
    reaction(
      isInFront,
      (inFront) => {
        if (inFront) store.resume();
        else {
          game.interruptDragging();
          store.pause();
        }
      },
      { fireImmediately: true },
    ),
    reaction(
      () => store.gameOver && !store.isCelebrating && isInFront(),
      (isDue) => {
        if (!isDue) return;
        store.finishGame();
        void showGameOverDialog(store, game.objects?.board);
      },
      // The player sees first that nothing fits any more.
      { delay: 500 },
    ),
    // From now on a piece can be dragged.
    when(
      () => store.loaded && game.objects !== undefined,
      () => performance.mark("playable"),
    ),
  ];
  void store.startGame();
  return () => {
    for (const stop of reactions) stop();
    lifecycle.destroy();
    game.dispose();
    store.dispose();
  };
}
