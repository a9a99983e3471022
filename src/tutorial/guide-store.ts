/*
 * Runs the lessons on a single game engine and is that engine's host. A wiped line marks the gap
 * as filled, the engine learns of it through `isWon` and reports the end, and after a rest the
 * next lesson is started on the same engine. The end of the last lesson and a skip both go through
 * `complete`, which prepares the first real game and tells the owner. The owner has to call
 * `dispose`, since a timer and a reaction may still be running.
 */
import { action, computed, observable, reaction } from "mobx";
import type { Cancel } from "../base/clock";
import type { GameServices } from "../classic/game-services";
import { DetailReports } from "../classic/reports/detail-reports";
import { MoveReports } from "../classic/reports/move-reports";
import { freeProps } from "../config/records/game-property-config";
import type { GameScreen } from "../puzzle/canvas/game-screen";
import { GameEngine } from "../puzzle/engine/game-engine";
import type { Drop, GameHost, Outcome, PaidUse } from "../puzzle/engine/game-host";
import type { TrayDealer } from "../puzzle/engine/game-tuning";
import { currentGame, emptyGame } from "../puzzle/rules/game-data";
import type { WipedData } from "../puzzle/rules/wiped-data";
import { styleCounter } from "../skins/style-counter";
import { preferenceKeys } from "../storage/preference-keys";
import { firstTray, type Lesson, lessons } from "./lessons";

type GuideServices = Pick<
  GameServices,
  | "preferences"
  | "analytics"
  | "remoteConfig"
  | "coins"
  | "props"
  | "themes"
  | "vibration"
  | "clock"
  | "random"
  | "reportError"
>;

/** In milliseconds: time to see the lines wiped before the next lesson begins. */
const restAfterLesson = [1297, 1500, 1500];

/**
 * The engine is given a dealer, but a lesson brings its own tray and is over once its gap is
 * filled. A call to `deal` means that this order was broken, so it throws instead of inventing
 * pieces.
 */
const neverDeals: TrayDealer = {
  stageAmount: 0,
  restoreFromCache() {},
  deal() {
    throw new Error("A lesson went on after its end");
  },
};

/** The classic game's lessons, one after the other. Each is won by filling its gap. There are no points. */
export class GuideStore implements GameHost, GameScreen {
  readonly engine: GameEngine;
  /** Counts the lessons from 0. */
  @observable accessor step = 0;
  /**
   * Set by a wipe, read by the engine through `isWon`, and reset when a lesson begins.
   */
  private isFilled = false;
  /**
   * Does nothing until a win has scheduled the next lesson, so it can be called at any time.
   */
  private cancelNext: Cancel = () => {};
  private readonly unfollow: () => void;
  private readonly moves: MoveReports;
  private readonly details: DetailReports;

  constructor(
    private readonly services: GuideServices,
    /** The player has finished or skipped the lessons. */
    private readonly onComplete: () => void,
  ) {
    const { preferences, analytics, remoteConfig, coins, props, themes, random, reportError } = services;
    // Both reports must exist before `begin` is called below, as it already logs the first tray.
    this.moves = new MoveReports("endless", this, services);
    this.details = new DetailReports(preferences, analytics, remoteConfig, true);
    this.engine = new GameEngine(this, {
      dealer: neverDeals,
      purse: { coins, props },
      tuning: {
        getProgress: () => 1,
        prices: () => freeProps,
        nextStyle: styleCounter(() => themes.gameTheme, random),
        // A function, so that the engine gets the current value and not the one from its
        // construction.
        isWon: () => this.isFilled,
        isNeverLost: true,
      },
      reportError,
    });
    this.begin();
    // A reaction doesn't run for its first value, so only changes are logged. If turning is still
    // on when another lesson begins, the reset in `begin` is logged as "false".
    this.unfollow = reaction(
      () => this.engine.wantsRotate,
      (wants) => analytics.logEvent("guide_rotate_clk", { status: String(wants) }),
    );
  }

  dispose(): void {
    this.unfollow();
    // Otherwise a scheduled lesson could start on the disposed engine.
    this.cancelNext();
    this.engine.dispose();
  }

  /**
   * Empty during the rest after a win, so the marks go as soon as the gap is filled.
   */
  @computed get markedCells(): ReadonlySet<number> {
    return this.engine.isOver ? new Set() : this.lesson.gap;
  }

  /**
   * `step` stays within the list, because `next` completes the lessons instead of counting past
   * the last one. The fallback satisfies the type.
   */
  get lesson(): Lesson {
    return lessons[this.step] ?? lessons[0];
  }

  /** The last lesson is about turning pieces. */
  get teachesTurning(): boolean {
    return this.step === lessons.length - 1;
  }

  /**
   * A piece that can be placed comes first, whatever the rotate mode. If all unused pieces are
   * disabled, one has to be turned, and for that the mode must be on: "turnOn", "turn", "place".
   */
  @computed get nextMove(): "turnOn" | "turn" | "place" | undefined {
    const { isOver, tray, rotateMode } = this.engine;
    if (isOver) return undefined;
    if (tray.some(({ used, disabled }) => !used && !disabled)) return "place";
    return rotateMode ? "turn" : "turnOn";
  }

  skip(): void {
    this.services.analytics.logCloseTutorial();
    this.complete();
  }

  didPay(use: PaidUse, coins: number): void {
    this.moves.didPay(use, coins);
  }

  didTurn(): void {
    this.services.analytics.logEvent("guide_rotate_start");
  }

  didDrop({ matched }: Drop): void {
    // The details wait for the move's report, so `engine.step` is read after that report and not
    // at the drop.
    void this.moves.didDrop().then(() => this.details.didDrop(matched, this.engine.step));
  }

  /**
   * One wiped line is enough to win, whichever it is.
   */
  didWipe({ lineCount }: WipedData): void {
    this.isFilled = true;
    // The game itself vibrates only for several lines.
    if (lineCount === 1) this.services.vibration.onWipe();
  }

  didEnd(outcome: Outcome): void {
    if (outcome !== "won") return;
    // Step 0 rests for 1297 ms, the later ones for 1500. The cancel function is kept, so that a
    // skip or `dispose` can stop the wait.
    this.cancelNext = this.services.clock.after(restAfterLesson[this.step] ?? 0, () => this.next());
  }

  /**
   * As one action, so that observers don't see the new step together with the old board.
   */
  @action private next(): void {
    // Lesson 1 is the jigsaw.
    this.services.analytics.logEvent(`tutorial_complete_${this.step + 2}`);
    // `step` isn't raised here: past the end, `lesson` would fall back to the first one.
    if (this.step === lessons.length - 1) {
      this.complete();
      return;
    }
    this.step += 1;
    this.begin();
  }

  @action private begin(): void {
    // Must come before the start: the engine would otherwise still find the new lesson won by the
    // previous wipe.
    this.isFilled = false;
    this.engine.wantsRotate = false;
    this.engine.start({
      ...emptyGame,
      currentBoardData: this.lesson.board,
      currentCandidateList: this.lesson.tray,
    });
    // After the start, so that the new lesson's pieces are logged.
    void this.details.didRefill(this.engine.pieces, "guide", this.engine.step);
  }

  private complete(): void {
    // A skip during the rest would otherwise be followed by `next`, which could begin another
    // lesson or complete them all again.
    this.cancelNext();
    this.services.analytics.logCompleteTutorial();
    // Saving goes on in the background; the owner is told without waiting for it.
    void this.saveFirstGame();
    this.onComplete();
  }

  /** The first game begins with easy pieces. An unfinished game of a returning player is kept. */
  private async saveFirstGame(): Promise<void> {
    const { preferences, clock } = this.services;
    // Must be read before the new game is written, which would replace it.
    const unfinished = await preferences.read(currentGame);
    // Written in both cases: a returning player with an unfinished game has finished the lessons
    // too.
    void preferences.write(preferenceKeys.notFirstPlay, true);
    if (unfinished) return;
    void preferences.write(currentGame, {
      ...emptyGame,
      id: `${clock.now()}`,
      currentCandidateList: firstTray,
    });
  }
}
