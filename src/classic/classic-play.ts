import { action, observable, reaction } from "mobx";
import { GameRebornConfig, GameWipeCoinConfig } from "../config/records/game-configs";
import type { GameEngine } from "../puzzle/engine/game-engine";
import type { WipedData } from "../puzzle/rules/wiped-data";
import { Log } from "../reporting/log";
import { preferenceKeys } from "../storage/preference-keys";
import type { PlayServices } from "./game-services";

const tag = "Game";

/**
 * What all classic games on one page share: the number of revives, whether taps turn pieces, and the coins that are
 * still flying to the counter.
 */
export class ClassicPlay {
  /** The canvas has shown the end of the lost game. */
  @observable accessor gameOver = false;
  /** The number of games started on this page. */
  @observable accessor gameCount = 0;
  /** Already paid, but not shown on the counter yet. */
  @observable accessor coinsOnTheWay = 0;
  readonly dispose: () => void;
  private rebornCount = 0;

  constructor(
    private readonly engine: GameEngine,
    private readonly services: Pick<PlayServices, "preferences" | "remoteConfig" | "coins">,
  ) {
    this.dispose = reaction(
      () => engine.wantsRotate,
      (wants) => services.preferences.write(preferenceKeys.isCandidateCanRotate, wants),
    );
  }

  /** A new game begins, or a saved one continues. */
  @action begin(): void {
    this.gameOver = false;
    this.gameCount += 1;
    Log.i("[engine] init", tag);
  }

  /** Called when the canvas has shown the end. Another game may have started meanwhile. */
  @action onGameOver(): void {
    this.gameOver = this.engine.isOver;
    if (this.gameOver) Log.i(`Game Over score:${this.engine.score} step:${this.engine.step}`, tag);
  }

  get canRevive(): boolean {
    return this.rebornCount < this.services.remoteConfig.read(GameRebornConfig).count;
  }

  get wasRevived(): boolean {
    return this.rebornCount > 0;
  }

  /** The player has earned a revive, so the lost game continues. */
  @action countRevive(): void {
    this.rebornCount += 1;
    this.gameOver = false;
    Log.i("Reborn", tag);
  }

  /** Pays the coins at once. Call `countCoins` when they have reached the counter. */
  @action pay(coins: number, source: string): void {
    this.coinsOnTheWay += coins;
    void this.services.coins.rewarded(coins, source);
  }

  @action countCoins(coins: number): void {
    this.coinsOnTheWay -= coins;
  }

  /** Pays a coin for each line if enough were wiped at once. Returns whether it did. */
  payBigWipe({ lineCount }: Pick<WipedData, "lineCount">): boolean {
    const { enable, wipeThreshold } = this.services.remoteConfig.read(GameWipeCoinConfig);
    if (!enable || lineCount < wipeThreshold) return false;
    this.pay(lineCount, "wipe_reward");
    return true;
  }
}
