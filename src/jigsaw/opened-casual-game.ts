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

/** From where to where coins fly over a page. */
interface CoinWay {
  readonly page: HTMLElement;
  readonly from: Element;
  readonly target: Element;
}

/** One opened page: its levels, their canvas, and where their moments lead. */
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
  /** The confetti flies. */
  @observable accessor showCelebrate = false;
  /** The level with which a group has ended. */
  @observableRef private accessor lastOfGroup: LevelInPlay | undefined;
  private isBusy = false;

  /** Starts the game, and answers how to end it with its page. */
  play(): () => void {
    const { store, game, lifecycle, services } = this;
    const reactions = [
      playInFront(lifecycle, game, store.playTime),
      // From now on a piece can be dragged.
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

  /** The player chooses between a group's reward and more of it for a video. That stays until they see the next level. */
  get offersReward(): boolean {
    return this.lastOfGroup !== undefined && this.lastOfGroup === this.game.seen?.scene.level;
  }

  @action celebrate(isOn: boolean): void {
    this.showCelebrate = isOn;
  }

  /** Back home in the middle of a level, which waits there. */
  leave(): void {
    this.services.reports.didLeave(this.store);
    Injector.provide(RouteUtils).pop();
  }

  /** The coins of the group that has ended fly to the others, more of them for a video. */
  claim(withVideo: boolean, { page, from, target }: CoinWay): Promise<void> {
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

  /** Whoever has no hint left gets one for a video. */
  private hint(): Promise<void> {
    const { store, game, lifecycle, services } = this;
    return this.oneAtATime(async () => {
      if (services.props.hint < 1) {
        if (!(await takeVideoOffer(services, "casual_hint_btn"))) return;
        store.addHint();
        // The player is back before the piece goes to its place.
        await pause(services.clock, 600);
      }
      // They may have a piece in hand again, which would land after it was fixed.
      game.interruptDragging();
      // A level that they have solved or left meanwhile leaves them the hint.
      if (!store.engine.isOver && !lifecycle.isClosed) store.useHintProperty();
      // The second half of a double tap is no wish for another hint.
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
      void this.services.ads.watchInterstitial("block_jigsaw_next", (minLevel) => number >= minLevel);
    }
  }

  private async startNext(): Promise<void> {
    // It waits for the player's next visit.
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

  /** What a tap has begun goes to its end before another one counts. */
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
