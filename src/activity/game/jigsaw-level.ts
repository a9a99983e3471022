import { action, observable } from "mobx";
import { CasualGame } from "../../jigsaw/canvas/casual-game";
import type { CasualServices } from "../../jigsaw/casual-game-services";
import { CasualGameEngine } from "../../jigsaw/engine/casual-game-engine";
import type { LevelSource } from "../../jigsaw/level-source";
import type { CasualGameData } from "../../jigsaw/rules/casual-game-data";
import { restoredLevel } from "../../jigsaw/rules/restored-level";
import type { CanvasView } from "../../kit/canvas-preview";
import { BlockData } from "../../puzzle/rules/block-data";
import { styleCounter } from "../../skins/style-counter";
import { colorful } from "../../skins/themes/colorful";
import { JigsawWithBar } from "./jigsaw-with-bar";
import type { LevelEvents, PlayedLevel } from "./played-level";
import type { SavedLevel } from "./saved-level";

/** A level that is played as a jigsaw. */
export class JigsawLevel implements PlayedLevel {
  readonly score = 0;
  readonly game: JigsawWithBar;
  @observable accessor isOpening = false;
  private readonly engine: CasualGameEngine;
  private readonly jigsaw: CasualGame;

  constructor(
    private readonly saved: SavedLevel,
    number: number,
    private readonly source: LevelSource,
    services: CasualServices,
    events: LevelEvents,
  ) {
    this.engine = new CasualGameEngine(
      {
        didSettle: () => this.save(),
        didWin: () => {
          saved.remove();
          events.didEnd(true);
        },
      },
      styleCounter(() => colorful, services.random),
    );
    this.jigsaw = new CasualGame(this.engine, events, services);
    this.game = new JigsawWithBar(this.jigsaw, services, number, events);
  }

  get isOver(): boolean {
    return this.engine.isOver;
  }

  get progress(): number {
    return this.isOver ? 1 : 0;
  }

  get step(): number {
    return this.engine.step;
  }

  get playTime(): number {
    return this.saved.time.total;
  }

  get target(): CanvasView | undefined {
    return this.jigsaw.objects?.preview;
  }

  async start(): Promise<void> {
    const { levelId } = this.saved.level;
    const level = await this.source.load((catalogue) => catalogue.buildById(levelId));
    if (!level) return;
    await this.saved.start(
      ({ b_d, c_l }) => {
        const board = b_d.map(BlockData.fromString);
        const left = restoredLevel(level, {
          currentBoardData: board,
          currentCandidateList: c_l,
          currentHintList: [],
        });
        if (!left) throw new RangeError("The level has changed since");
        this.engine.start(left);
      },
      () => this.begin(level),
    );
  }

  restart(): void {
    this.engine.restart();
  }

  resume(): void {
    this.saved.time.resume();
  }

  pause(): void {
    this.saved.time.pause();
    this.game.interruptDragging();
    this.save();
  }

  dispose(): void {
    this.jigsaw.dispose();
  }

  @action private begin(level: CasualGameData): void {
    this.isOpening = true;
    this.engine.start(level);
  }

  private save(): void {
    const game = this.isOver ? undefined : this.engine.save();
    if (!game) return;
    const { currentBoardData: board, currentCandidateList: c_l } = game;
    this.saved.save({ b_d: board.map(String), c_l, c_m: {}, score: 0, step: this.step });
  }
}
