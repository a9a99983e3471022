import { reaction, when } from "mobx";
import { observer } from "mobx-react-lite";
import { useEffect, useRef, useState } from "react";
import { Injector } from "../base/injector";
import { offerTaskGuide } from "../daily/tasks/offer-task-guide";
import { GameView } from "../kit/game-view";
import { LifecycleStore } from "../navigation/lifecycle-store";
import { routePaths } from "../navigation/route-paths";
import { type ClassicParts, classicFurniture } from "../puzzle/canvas/classic-furniture";
import { PuzzleGame } from "../puzzle/canvas/puzzle-game";
import { BestScoreAnimation } from "./best-score-animation";
import { endOfGame } from "./end-of-game";
import { gameServices } from "./game-services";
import { GameStore } from "./game-store";
import { pressGameBtn } from "./press-game-btn";
import { celebrateRound } from "./rewards/round-up";
import { shakePage } from "./shake-page";

/** The endless game. */
export const GamePage = observer(() => {
  const page = useRef<HTMLDivElement>(null);
  const [opened] = useState(() => new OpenedGame(() => page.current));
  useEffect(() => opened.play(), [opened]);
  const { store, game, lifecycle, services } = opened;
  return (
    <GameView game={game} ground={services.themes.gameTheme.gameBgColor} lifecycle={lifecycle} pageRef={page}>
      <BestScoreAnimation bests={store.bests} places={game.places} />
    </GameView>
  );
});

/** One opened page: a game, its canvas, and where its moments lead. */
class OpenedGame {
  readonly services = gameServices();
  readonly lifecycle = Injector.provideParams(LifecycleStore, routePaths.endless.base);
  readonly store = new GameStore(this.services, {
    onRoundCompleted: (completed) => void celebrateRound(this, completed),
  });
  readonly game: PuzzleGame<ClassicParts>;

  constructor(readonly page: () => HTMLElement | null) {
    const { store, services } = this;
    this.game = new PuzzleGame(
      store.engine,
      store,
      {
        // A page that is on its way out takes no second tap.
        onClickGameBtn: (type) => this.isInFront && void pressGameBtn(type, store),
        // The shop will open here.
        onHolderLocked: () => services.sounds.playOnClick(),
        onMultiLineWipe: (lines) => shakePage(page(), lines),
        onGameOver: () => store.onGameOver(),
      },
      classicFurniture(services),
      services,
    );
  }

  /** Starts the game, and answers how to end it with its page. */
  play(): () => void {
    const { store, game, lifecycle } = this;
    const reactions = [
      reaction(
        () => this.isInFront,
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
        () => store.gameOver && !store.isCelebrating && this.isInFront,
        (isDue) => {
          if (isDue) void endOfGame(store, game, this.services.ads);
        },
        // The player sees first that nothing fits any more.
        { delay: 500 },
      ),
      offerTaskGuide(game, () => this.isInFront),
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

  get isInFront(): boolean {
    return this.lifecycle.lifecycleState === "resumed";
  }
}
