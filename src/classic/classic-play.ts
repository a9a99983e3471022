import { action, observable, reaction } from "mobx";
import { GameRebornConfig } from "../config/records/game-configs";
import type { GameEngine } from "../puzzle/engine/game-engine";
import { preferenceKeys } from "../storage/preference-keys";
import type { PlayServices } from "./game-services";

/** What all classic games of one page share: their revives count together, and taps turn pieces as the player likes. */
export class ClassicPlay {
  /** The canvas has shown that the game is lost. */
  @observable accessor gameOver = false;
  readonly dispose: () => void;
  private rebornCount = 0;

  constructor(
    private readonly engine: GameEngine,
    private readonly services: Pick<PlayServices, "preferences" | "remoteConfig">,
  ) {
    this.dispose = reaction(
      () => engine.wantsRotate,
      (wants) => services.preferences.write(preferenceKeys.isCandidateCanRotate, wants),
    );
  }

  /** Called when the canvas has shown the end. Another game may have begun meanwhile. */
  @action onGameOver(): void {
    this.gameOver = this.engine.isOver;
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
  }
}
