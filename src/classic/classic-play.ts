import { action, observable, reaction } from "mobx";
import { GameRebornConfig, GameWipeCoinConfig } from "../config/records/game-configs";
import type { GameEngine } from "../puzzle/engine/game-engine";
import type { WipedData } from "../puzzle/rules/wiped-data";
import { Log } from "../reporting/log";
import { preferenceKeys } from "../storage/preference-keys";
import type { PlayServices } from "./game-services";

const tag = "Game";

/**
 * What all classic games of one page share: their revives count together, taps turn pieces as the player likes, and coins
 * are on the counter once they have been seen to get there.
 */
export class ClassicPlay {
  /** The canvas has shown that the game is lost. */
  @observable accessor gameOver = false;
  /** How many games the page has seen. */
  @observable accessor gameCount = 0;
  /** Paid already, but not yet on the counter. */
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

  /** A game is taken up, or another one begins. */
  @action begin(): void {
    this.gameOver = false;
    this.gameCount += 1;
    Log.i("[engine] init", tag);
  }

  /** Called when the canvas has shown the end. Another game may have begun meanwhile. */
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

  /** The player has earned that the lost game goes on. */
  @action countRevive(): void {
    this.rebornCount += 1;
    this.gameOver = false;
    Log.i("Reborn", tag);
  }

  /** The coins are the player's from now on. Whoever has shown their way counts them. */
  @action pay(coins: number, source: string): void {
    this.coinsOnTheWay += coins;
    void this.services.coins.rewarded(coins, source);
  }

  @action countCoins(coins: number): void {
    this.coinsOnTheWay -= coins;
  }

  /** Enough lines at once are worth a coin each. Answers whether these were. */
  payBigWipe({ lineCount }: Pick<WipedData, "lineCount">): boolean {
    const { enable, wipeThreshold } = this.services.remoteConfig.read(GameWipeCoinConfig);
    if (!enable || lineCount < wipeThreshold) return false;
    this.pay(lineCount, "wipe_reward");
    return true;
  }
}
