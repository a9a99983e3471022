/*
 * Starts the guide level of the jigsaw as soon as a lesson is constructed, and turns the game-over
 * callback into one logged event and the observable `isDone`.
 */
import { action, observable } from "mobx";
import { CasualGame } from "../jigsaw/canvas/casual-game";
import type { CasualServices } from "../jigsaw/casual-game-services";
import { CasualGameEngine } from "../jigsaw/engine/casual-game-engine";
import { guideLevel } from "../jigsaw/rules/casual-levels";

/** The first lesson, before those of the classic game: a jigsaw that lacks one piece. */
export class JigsawLesson {
  readonly game: CasualGame;
  @observable accessor isDone = false;

  constructor(private readonly services: CasualServices) {
    const engine = new CasualGameEngine({}, () => 0);
    this.game = new CasualGame(engine, { onGameOver: () => this.complete() }, services);
    engine.start(guideLevel(), { isGuideLevel: true });
  }

  /**
   * Logs before `isDone` changes, so `logEvent` has already been called when observers react.
   */
  @action private complete(): void {
    this.services.analytics.logEvent("tutorial_complete_1");
    this.isDone = true;
  }
}
