import { action, observable } from "mobx";
import { pause } from "../../base/clock";
import type { GameServices } from "../../classic/game-services";
import { MoveReports } from "../../classic/reports/move-reports";
import type { CanvasView } from "../../kit/canvas-preview";
import type { LifecycleStore } from "../../navigation/lifecycle-store";
import type { GameScreen } from "../../puzzle/canvas/game-screen";
import { PuzzleGame } from "../../puzzle/canvas/puzzle-game";
import type { Outcome } from "../../puzzle/engine/game-host";
import { styleCounter } from "../../skins/style-counter";
import { colorful } from "../../skins/themes/colorful";
import { ActivityGame } from "./activity-game";
import { itemPicture } from "./item-pictures";
import { type LevelParts, levelParts } from "./level-parts";
import type { LevelEvents, PlayedLevel } from "./played-level";
import type { SavedLevel } from "./saved-level";
import { scoreTarget } from "./score-goal";

/** In milliseconds: how long the empty board of a won level is shown. */
const finishDelay = 1597;

/** A level that is played as a classic game, for a score or for items. */
export class ClassicLevel implements PlayedLevel, GameScreen {
  readonly itemPictures: ReadonlyMap<number, string>;
  readonly game: PuzzleGame<LevelParts>;
  @observable accessor isOpening = false;
  readonly played: ActivityGame;
  private readonly moves: MoveReports;

  constructor(
    private readonly saved: SavedLevel,
    private readonly services: GameServices & { readonly page: LifecycleStore },
    private readonly events: LevelEvents,
  ) {
    const { coins, props, random } = services;
    const { type, collections = [] } = saved.level;
    this.itemPictures = new Map(collections.map(({ id }) => [id, itemPicture(id)]));
    this.played = new ActivityGame(
      saved.level,
      { ...services, purse: { coins, props }, nextStyle: styleCounter(() => colorful, random) },
      {
        didDrop: () => void this.moves.didDrop(),
        didWipe: (wiped, combo) => {
          this.moves.didWipe(wiped, combo);
          if (type === "score") services.tasks.updateWipeTask(combo, wiped.lineCount);
        },
        didSettle: () => this.save(),
        didEnd: (outcome) => this.end(outcome),
      },
    );
    this.moves = new MoveReports("activity", this.played, services);
    this.game = new PuzzleGame(
      this.played.engine,
      this,
      {
        onGameOver: () => events.onGameOver(),
      },
      levelParts(this, this.played, services, events),
      { ...services, themes: { gameTheme: colorful } },
    );
  }

  get isOver(): boolean {
    return this.played.engine.isOver;
  }

  get progress(): number {
    return this.played.progress;
  }

  get score(): number {
    return this.played.engine.score;
  }

  get step(): number {
    return this.played.engine.step;
  }

  get playTime(): number {
    return this.saved.time.total;
  }

  get target(): CanvasView | undefined {
    return this.game.objects?.parts.bar.goal;
  }

  get remains(): { bar: CanvasView; board: CanvasView } | undefined {
    const { objects } = this.game;
    if (!objects) return undefined;
    const { board } = objects;
    const { bar, goal } = objects.parts.bar;
    return {
      bar: {
        rect: bar.inner,
        render: (canvas) => {
          goal.renderProgress?.(canvas);
          goal.render(canvas);
        },
      },
      board: { rect: board.boardRect, render: (canvas) => board.renderBoard(canvas) },
    };
  }

  async start(): Promise<void> {
    // The view of the goal is drawn only once, so its pictures have to be loaded first.
    await this.services.pictures.preCacheList([scoreTarget, ...this.itemPictures.values()]);
    await this.saved.start(
      (saved) => this.played.start(saved),
      () => this.restart(),
    );
  }

  @action restart(): void {
    this.saved.time.reset();
    this.moves.reset();
    this.isOpening = true;
    this.played.start();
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
    this.game.dispose();
    this.played.engine.dispose();
  }

  private save(): void {
    if (this.isOver || this.played.engine.pieces.length === 0) return;
    this.saved.save(this.played.save());
  }

  private end(outcome: Outcome): void {
    const isWon = outcome === "won";
    this.saved.remove();
    this.events.didEnd(isWon);
    if (isWon) void this.celebrate();
  }

  private async celebrate(): Promise<void> {
    const { clock } = this.services;
    // Waits for the last items to reach the bar.
    if (this.saved.level.type === "collection") await pause(clock, 700);
    await this.game.celebrateWin();
    this.events.onCelebrate();
    await pause(clock, finishDelay);
    this.events.onGameOver();
  }
}
