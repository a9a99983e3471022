import { action, observable, observableRef, reaction, when } from "mobx";
import { pause } from "../../base/clock";
import { Injector } from "../../base/injector";
import { fetchCelebrations } from "../../classic/fetch-celebrations";
import { showGameMenuDialog } from "../../classic/game-menu-dialog";
import { gameServices } from "../../classic/game-services";
import { casualServices } from "../../jigsaw/casual-game-services";
import { LevelSource } from "../../jigsaw/level-source";
import { showNoMoreMovesDialog } from "../../kit/no-more-moves-dialog";
import { LifecycleStore } from "../../navigation/lifecycle-store";
import { routePaths } from "../../navigation/route-paths";
import { RouteUtils } from "../../navigation/route-utils";
import { colorful } from "../../skins/themes/colorful";
import { ActivityReports } from "../activity-reports";
import { provideActivityController } from "../provide-activity-controller";
import { showActivityGameOver } from "./activity-game-over";
import { ClassicLevel } from "./classic-level";
import { JigsawLevel } from "./jigsaw-level";
import type { LevelEvents, PlayedLevel } from "./played-level";
import { SavedLevel } from "./saved-level";

export const celebrationPath = "assets/lottie/celebrate.json";

/** In milliseconds, from the end of a won level until its result is shown. */
const celebration = 1400;

/** One opened page: the levels that are played on it one after another, and the dialogs that follow them. */
export class OpenedActivityGame implements LevelEvents {
  readonly controller = provideActivityController();
  readonly services = gameServices();
  readonly lifecycle = Injector.provideParams(LifecycleStore, routePaths.activityGame.base);
  @observableRef accessor level: PlayedLevel | undefined;
  /** There is no level to play. */
  @observable accessor isEmpty = false;
  @observable accessor showCelebrate = false;
  /** For the current level. */
  private reports: ActivityReports | undefined;
  /** Loads jigsaw levels; `undefined` until there is one. */
  private source: LevelSource | undefined;

  /** Starts the game. The returned function ends it with its page. */
  play(): () => void {
    const { controller, lifecycle, services } = this;
    const release = controller.play();
    const unfollow = reaction(
      () => [this.level, lifecycle.isInFront] as const,
      ([level, inFront]) => {
        if (inFront) level?.resume();
        else level?.pause();
      },
    );
    const removeBanner = services.ads.addBanner("activity_game", () => lifecycle.isInFront);
    void services.ads.showInterstitial("activity_start");
    // A link may open this page before home has started an activity.
    void controller.afterFinishLevel().then(() => !lifecycle.isClosed && this.openLevel());
    const stopWaiting = when(
      () => this.level?.isOpening === false && this.level.game.isShown,
      () => void fetchCelebrations(services, [celebrationPath]),
    );
    return () => {
      stopWaiting();
      removeBanner();
      this.level?.pause();
      unfollow();
      this.level?.dispose();
      release();
    };
  }

  onTapBar(button: "back" | "menu"): unknown {
    const { level } = this;
    // A level that is over is about to show its own dialog.
    if (!this.lifecycle.isInFront || !level || level.isOver) return;
    if (button === "menu") return this.openMenu(level);
    this.leave("exit");
  }

  didEnd(isWon: boolean): void {
    this.reports?.didEnd("gameover", isWon);
    if (isWon) this.controller.win();
  }

  @action onCelebrate(): void {
    this.showCelebrate = true;
  }

  onGameOver(): void {
    if (this.level && !this.lifecycle.isClosed) void this.endLevel(this.level);
  }

  @action private openLevel(): void {
    const { controller, services } = this;
    const { activity, levelState, levelIndex } = controller;
    this.level?.dispose();
    this.level = undefined;
    this.showCelebrate = false;
    this.isEmpty = !levelState?.level;
    if (!activity || !levelState?.level) return;
    const saved = new SavedLevel(activity, levelState.level, this.lifecycle, services);
    this.level =
      levelState.level.type === "jigsaw"
        ? this.jigsaw(saved, levelIndex + 1)
        : new ClassicLevel(saved, { ...services, page: this.lifecycle }, this);
    this.reports = new ActivityReports(activity.id, levelIndex + 1, this.level, services.analytics);
    void this.level.start();
    this.reports.didBegin();
  }

  private jigsaw(saved: SavedLevel, number: number): JigsawLevel {
    const services = casualServices();
    this.source ??= new LevelSource(this.lifecycle, services);
    return new JigsawLevel(saved, number, this.source, services, this);
  }

  private async openMenu(level: PlayedLevel): Promise<void> {
    const choice = await showGameMenuDialog(colorful);
    if (choice === "home") this.leave("home");
    if (choice !== "restart") return;
    this.reports?.didReplay();
    level.restart();
  }

  private leave(result: "exit" | "home"): void {
    this.reports?.didEnd(result);
    Injector.provide(RouteUtils).pop();
  }

  private async endLevel(level: PlayedLevel): Promise<void> {
    const { controller, lifecycle, services } = this;
    const isWon = level.progress >= 1;
    const showResult = async () => {
      if (lifecycle.isClosed) return false;
      const hasEnded = await services.ads.watchInterstitial("activity_game_stats");
      if (!hasEnded) services.analytics.logUserAction("activity_inter_longer_than_60s");
      return !lifecycle.isClosed && showActivityGameOver(level, controller.levelIndex + 1);
    };
    if (isWon) await pause(services.clock, celebration);
    const goesOn = await (isWon ? showResult() : showNoMoreMovesDialog(showResult));
    if (lifecycle.isClosed) return;
    if (!isWon && goesOn) {
      level.restart();
      this.reports?.didBegin();
      return;
    }
    const { levelState } = controller;
    const endsGroup = levelState?.index === (levelState?.total ?? 0) - 1;
    if (!isWon || !goesOn || endsGroup || controller.isOver) {
      Injector.provide(RouteUtils).pop();
      return;
    }
    controller.nextLevel();
    this.openLevel();
  }
}
