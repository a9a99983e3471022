import { reaction, when } from "mobx";
import { logAdAtGameOver, logAdBtn } from "../../ads/log-ad-btn";
import { pause, systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import { fetchCelebrations } from "../../classic/fetch-celebrations";
import { freeMoment } from "../../classic/free-moment";
import { gameServices } from "../../classic/game-services";
import { pressGameBtn } from "../../classic/press-game-btn";
import { showReviveDialog } from "../../classic/revive/revive-dialog";
import { MiddleOffer } from "../../classic/rewards/middle-offer";
import { showWipeCoins } from "../../classic/rewards/wipe-coins";
import { visibleTasks } from "../../classic/visible-tasks";
import { offerTaskGuide } from "../../daily/tasks/offer-task-guide";
import { playInFront } from "../../kit/play-in-front";
import { LifecycleStore } from "../../navigation/lifecycle-store";
import { routePaths } from "../../navigation/route-paths";
import { PuzzleGame } from "../../puzzle/canvas/puzzle-game";
import { DragReports } from "../../tutorial/drag-reports";
import { provideChallengeStore } from "../provide-challenge-store";
import { monthItem } from "../rules/challenge-pictures";
import { ChallengeGameStore, target } from "./challenge-game-store";
import { celebrationPath } from "./challenge-result-dialog";
import { showDailyBeginDialog } from "./daily-begin-dialog";
import { type DailyParts, dailyParts } from "./daily-parts";
import { endOfChallenge } from "./end-of-challenge";

// In milliseconds.
const beforeGoal = 600;
const afterWin = 700;

/** One opened page: a day's game, its canvas, and the dialogs that follow from it. */
export class OpenedChallenge {
  readonly services = gameServices();
  readonly lifecycle: LifecycleStore;
  readonly store: ChallengeGameStore;
  readonly game: PuzzleGame<DailyParts>;
  readonly reported: DragReports;
  readonly offer: MiddleOffer;
  private revival = Promise.resolve();

  constructor(
    date: string,
    readonly page: () => HTMLElement | null,
  ) {
    const { services } = this;
    this.lifecycle = Injector.provideParams(LifecycleStore, routePaths.challenge.path({}, date));
    this.store = new ChallengeGameStore(
      services,
      provideChallengeStore(),
      dayOf(date),
      (wiped) => void showWipeCoins(this.game, page(), this.offer, wiped),
    );
    this.offer = new MiddleOffer(services, this.store.play, () => this.lifecycle.isInFront);
    this.game = new PuzzleGame(
      this.store.engine,
      this.store,
      {
        onClickGameBtn: (type) => pressGameBtn(type, this.store, this.lifecycle),
        onGameOver: () => {
          this.store.play.onGameOver();
          this.reportEnd();
        },
      },
      dailyParts(this.store, services),
      { ...services, page: this.lifecycle, tasks: visibleTasks(services.tasks, this.lifecycle) },
    );
    this.reported = new DragReports(this.game, this.store, services.analytics, "daily");
  }

  play(): () => void {
    const { store, game, lifecycle, services } = this;
    const reactions = [
      playInFront(lifecycle, game, store.playTime),
      // The first time, the lesson explains the goal.
      reaction(
        () => store.loaded && !store.isLesson && game.objects !== undefined,
        (isReady) => isReady && void this.showGoal(),
        { delay: beforeGoal },
      ),
      reaction(
        () => store.isWon,
        (isWon) => isWon && void this.celebrate(),
      ),
      reaction(
        () => store.play.gameOver && !store.isWon && lifecycle.isInFront,
        (isLost) => isLost && void this.endLostGame(),
        { delay: 500 },
      ),
      offerTaskGuide(game, () => freeMoment(game, () => lifecycle.isInFront && !store.engine.isOver)),
      when(
        () => store.loaded && game.isShown,
        () => void fetchCelebrations(services, [celebrationPath]),
      ),
    ];
    void store.startGame();
    void services.ads.showInterstitial("daily_new");
    const removeBanner = services.ads.addBanner("daily_game", () => lifecycle.isInFront);
    return () => {
      removeBanner();
      this.offer.dispose();
      for (const stop of reactions) stop();
      game.dispose();
      store.dispose();
    };
  }

  private async showGoal(): Promise<void> {
    const { places } = this.game;
    if (places && this.lifecycle.isInFront)
      await showDailyBeginDialog(monthItem(this.store.day), target, places.board);
  }

  /** Analytics counts the offer to double the coins whenever a game ends, won or lost. */
  private reportEnd(): void {
    logAdAtGameOver();
    logAdBtn("imp", "daily_challenge");
  }

  private async celebrate(): Promise<void> {
    this.reportEnd();
    // Waits for the last items to reach the bar, including those that a revive has collected.
    await pause(systemClock, afterWin);
    await this.revival;
    await this.game.celebrateWin();
    await pause(systemClock, afterWin);
    await endOfChallenge(this);
  }

  private async endLostGame(): Promise<void> {
    const { store, game, services } = this;
    if (services.ads.hasAds && store.play.canRevive && (await showReviveDialog("daily_revive"))) {
      store.play.countRevive();
      this.revival = game.revive();
      return;
    }
    void store.reports.didEnd();
    await endOfChallenge(this);
  }
}

/** As in "20240507". Any other text means today. */
function dayOf(date: string): number {
  const [, year, month, day] = /^(\d{4})(\d{2})(\d{2})$/.exec(date) ?? [];
  return year ? new Date(Number(year), Number(month) - 1, Number(day)).getTime() : systemClock.now();
}
