import { reaction, when } from "mobx";
import { logAdAtGameOver, logAdBtn } from "../ads/log-ad-btn";
import { turn } from "../base/frames";
import { Injector } from "../base/injector";
import { fetchCelebrations } from "../classic/fetch-celebrations";
import { freeMoment } from "../classic/free-moment";
import { gameServices } from "../classic/game-services";
import { pressGameBtn } from "../classic/press-game-btn";
import { MiddleOffer } from "../classic/rewards/middle-offer";
import { showWipeCoins } from "../classic/rewards/wipe-coins";
import { visibleTasks } from "../classic/visible-tasks";
import { offerTaskGuide } from "../daily/tasks/offer-task-guide";
import { playInFront } from "../kit/play-in-front";
import { LifecycleStore } from "../navigation/lifecycle-store";
import { routePaths } from "../navigation/route-paths";
import { type ClassicParts, classicParts } from "../puzzle/canvas/classic-parts";
import { PuzzleGame } from "../puzzle/canvas/puzzle-game";
import { openShop } from "../shop/open-shop";
import { endOfGame } from "./end-of-game";
import { GameStore } from "./game-store";
import { celebrateRound } from "./rewards/celebrate-round";
import { shakePage } from "./shake-page";

/** Of a best, a round, or the end of a game. */
const celebrations = [
  "best_score/best_score",
  "yuancaidai",
  "ranking",
  "progress_bar_box_reward",
  "celebrate",
].map((name) => `assets/lottie/${name}.json`);

/** An opened endless page: a game, its canvas, and what happens at its special moments. */
export class OpenedGame {
  readonly services = gameServices();
  readonly lifecycle = Injector.provideParams(LifecycleStore, routePaths.endless.base);
  readonly store = new GameStore(this.services, {
    onRoundCompleted: (completed) => {
      this.lastRound = celebrateRound(this, completed);
    },
    onBigWipe: (wiped) => void showWipeCoins(this.game, this.page(), this.offer, wiped),
  });
  readonly game: PuzzleGame<ClassicParts>;
  readonly offer = new MiddleOffer(this.services, this.store.play, () => this.lifecycle.isInFront);

  /** Resolves when the player has seen everything that a completed round brings. */
  private lastRound = Promise.resolve();

  constructor(readonly page: () => HTMLElement | null) {
    const { store, services } = this;
    this.game = new PuzzleGame(
      store.engine,
      store,
      {
        onClickGameBtn: (type) => pressGameBtn(type, store, this.lifecycle),
        onHolderLocked: () => this.lifecycle.isInFront && openShop(),
        onMultiLineWipe: (lines) => shakePage(page(), lines),
        onGameOver: () => {
          store.play.onGameOver();
          logAdAtGameOver();
          services.analytics.logEvent("rad_g_over_noiml");
          logAdBtn("imp", "game_over_cup");
        },
      },
      classicParts(services),
      { ...services, page: this.lifecycle, tasks: visibleTasks(services.tasks, this.lifecycle) },
    );
  }

  /** Starts the game, and returns the function that ends it. */
  play(): () => void {
    const { store, game, lifecycle, services } = this;
    const reactions = [
      playInFront(lifecycle, game, store),
      reaction(
        // Between its last dialogs, a finished game is in front for a moment.
        () => store.play.gameOver && !store.isFinished && !store.isCelebrating && lifecycle.isInFront,
        (isDue) => {
          if (isDue) void endOfGame(this);
        },
        { delay: 100 },
      ),
      offerTaskGuide(game, () => this.isPlayerFree()),
      // From now on, pieces can be dragged.
      when(
        () => store.loaded && game.objects !== undefined,
        () => {
          performance.mark("playable");
          // A new best of all time ends with a climb, whose code would otherwise load while frames are busy.
          void fetchCelebrations(services, celebrations).then(() => import("../ranking/ranking-anim"));
          void services.ads.showInterstitial("endless_new");
        },
      ),
    ];
    void store.startGame();
    const removeBanner = services.ads.addBanner("endless_game", () => lifecycle.isInFront);
    return () => {
      removeBanner();
      this.offer.dispose();
      for (const stop of reactions) stop();
      game.dispose();
      store.dispose();
    };
  }

  /** A player who has just beaten a best is happy. */
  async askForRating(): Promise<void> {
    await turn();
    // The dialog's code loads when there is time for it.
    if (!(await this.isPlayerFree())) return;
    const { askForRating } = await import("../daily/rating/ask-for-rating");
    if (await this.isPlayerFree()) await askForRating();
  }

  private async isPlayerFree(): Promise<boolean> {
    const { store, game, lifecycle } = this;
    const goesOn = () => lifecycle.isInFront && !store.engine.isOver;
    if (goesOn()) await this.lastRound;
    return freeMoment(game, goesOn, () => store.isCelebrating);
  }
}
