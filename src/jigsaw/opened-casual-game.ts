import { action, observable, observableRef, when } from "mobx";
import { takeVideoOffer } from "../ads/watch-video";
import { pause } from "../base/clock";
import { turn } from "../base/frames";
import { Injector } from "../base/injector";
import { playInFront } from "../kit/play-in-front";
import { flyReward } from "../kit/visual-feast/fly-reward";
import { LifecycleStore } from "../navigation/lifecycle-store";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { CasualGame } from "./canvas/casual-game";
import { showCasualCompletedDialog } from "./casual-completed-dialog";
import { casualServices } from "./casual-game-services";
import { CasualGameStore } from "./casual-game-store";
import type { LevelInPlay } from "./engine/level-in-play";
import { LevelSource } from "./level-source";

export const celebrationPath = "assets/lottie/celebrate.json";

/** The page over which coins fly, and the elements from and to which they do. */
interface CoinRoute {
  readonly page: HTMLElement;
  readonly from: Element;
  readonly target: Element;
}

/** An opened jigsaw page: its levels, their canvas, and what happens at the end of each level. */
export class OpenedCasualGame {
  readonly services = casualServices();
  readonly lifecycle = Injector.provideParams(LifecycleStore, routePaths.casualGame.base);
  readonly store = new CasualGameStore(this.services, new LevelSource(this.lifecycle, this.services));
  readonly game = new CasualGame(
    this.store.engine,
    { onCelebrate: () => this.celebrate(true), onGameOver: () => void this.leaveLevel() },
    this.services,
    {
      props: this.services.props,
      offersVideo: this.services.ads.hasAds,
      useHintProperty: () => void this.hint(),
      reStartGame: () => this.store.reStartGame(),
    },
  );
  /** Whether the confetti is flying. */
  @observable accessor showCelebrate = false;
  /** The last level of a finished group. */
  @observableRef private accessor lastOfGroup: LevelInPlay | undefined;
  private isBusy = false;

  /** Starts the game, and returns the function that ends it. */
  play(): () => void {
    const { store, game, lifecycle, services } = this;
    const reactions = [
      playInFront(lifecycle, game, store.playTime),
      // From now on, pieces can be dragged.
      when(
        () => game.objects !== undefined,
        () => {
          performance.mark("playable");
          void services.animations.preCache(celebrationPath);
        },
      ),
    ];
    const removeBanner = services.ads.addBanner("block_jigsaw_game", () => lifecycle.isInFront);
    void services.ads.showInterstitial("block_jigsaw_start");
    void store.startGame();
    return () => {
      removeBanner();
      for (const stop of reactions) stop();
      game.dispose();
    };
  }

  /** Whether a group's reward can be claimed or increased by a video. True until the next level is visible. */
  get offersReward(): boolean {
    return this.lastOfGroup !== undefined && this.lastOfGroup === this.game.seen?.scene.level;
  }

  @action celebrate(isOn: boolean): void {
    this.showCelebrate = isOn;
  }

  /** Goes back home. An unfinished level stays saved. */
  leave(): void {
    this.services.reports.didLeave(this.store);
    Injector.provide(RouteUtils).pop();
  }

  /** Shows the reward of the finished group flying to the player's coins; a video makes it larger. */
  claim(withVideo: boolean, { page, from, target }: CoinRoute): Promise<void> {
    return this.oneAtATime(async () => {
      if (this.store.unseenReward === 0) return;
      if (withVideo) {
        if (!(await takeVideoOffer(this.services, "block_jigsaw_finish_btn"))) return;
        this.store.multiplyReward();
      }
      await flyReward(page, { coin: this.store.unseenReward }, { from, target });
      this.store.didSeeReward();
      this.game.clearBoard();
      await turn();
      await this.startNext();
    });
  }

  /** Uses a hint. A player who has none left gets one for a video. */
  private hint(): Promise<void> {
    const { store, game, lifecycle, services } = this;
    return this.oneAtATime(async () => {
      if (services.props.hint < 1) {
        if (!(await takeVideoOffer(services, "casual_hint_btn"))) return;
        store.addHint();
        // Gives the player a moment to look at the board again before the piece moves.
        await pause(services.clock, 600);
      }
      // The player may hold a piece again, which would land after the hint's piece is fixed.
      game.interruptDragging();
      // If the level has been solved or left meanwhile, the player keeps the hint.
      if (!store.engine.isOver && !lifecycle.isClosed) store.useHintProperty();
      // Ignores the second half of a double tap.
      await pause(services.clock, 500);
    });
  }

  /** The player has seen the end of a level. */
  private async leaveLevel(): Promise<void> {
    const number = this.store.levelIndex + 1;
    await pause(this.services.clock, 1000);
    if (this.store.unseenReward > 0) this.offerReward();
    else await this.startNext();
    if (!this.lifecycle.isClosed) {
      void this.services.ads.watchInterstitial("block_jigsaw_next", {
        newUserChecker: (minLevel) => number >= minLevel,
      });
    }
  }

  private async startNext(): Promise<void> {
    // The next level starts when the player comes back.
    if (this.lifecycle.isClosed) return;
    if (!this.services.levels.isDone) {
      await this.store.startNext();
      const { pictureKey } = this.store.engine;
      if (pictureKey) void this.services.assets.preCheckBjAsset(pictureKey);
      return;
    }
    await showCasualCompletedDialog();
    void Injector.provide(RouteUtils).push(routePaths.home.path());
    void this.services.ads.showInterstitial("casual_over_home");
  }

  /** Ignores taps until the previous one is done. */
  private async oneAtATime(act: () => Promise<void>): Promise<void> {
    if (this.isBusy) return;
    this.isBusy = true;
    try {
      await act();
    } finally {
      this.isBusy = false;
    }
  }

  @action private offerReward(): void {
    this.lastOfGroup = this.store.engine.level;
  }
}
