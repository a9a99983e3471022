/*
 * Runs one level of an activity on the classic engine, acting as the engine's host. The engine
 * owns the board, tray and score, while this class owns the items still missing and derives the
 * progress from both. The engine asks for that progress to decide whether the level is won, and
 * reports collected items back, which lowers the counts. Those counts also steer which items new
 * pieces carry. `start` has to run before the level can be played, and `save` returns what a later
 * `start` accepts.
 */
import { action, observableRef } from "mobx";
import { type Random, randomItem } from "../../base/random";
import type { ReportError } from "../../base/report-error";
import { freeProps } from "../../config/records/game-property-config";
import { getActivityCurve } from "../../puzzle/difficulty/activity-diff-curve";
import type { DifficultyStore } from "../../puzzle/difficulty/difficulty-store";
import { DynamicDifficultyConfig } from "../../puzzle/difficulty/dynamic-difficulty-config";
import { dealerWithItems } from "../../puzzle/engine/dealer-with-items";
import { GameEngine } from "../../puzzle/engine/game-engine";
import type { Drop, GameHost, Outcome } from "../../puzzle/engine/game-host";
import type { TrayDealer } from "../../puzzle/engine/game-tuning";
import type { Purse } from "../../puzzle/engine/purse";
import { BlockData } from "../../puzzle/rules/block-data";
import type { CandidateData } from "../../puzzle/rules/candidate-data";
import { Dealer } from "../../puzzle/rules/dealer";
import { emptyGame } from "../../puzzle/rules/game-data";
import { type CollectedItem, withItems } from "../../puzzle/rules/items";
import type { WipedData } from "../../puzzle/rules/wiped-data";
import type { FileLog } from "../../reporting/logger-file";
import { type BALevel, startBoard } from "../rules/activity";
import type { ActivityGameData } from "../rules/activity-game-data";

interface ActivityGameServices {
  readonly difficulty: Pick<
    DifficultyStore,
    "activityDiffCurve" | "candidateDifficultyDailyScoreConfigs" | "maxBigCandidate"
  >;
  readonly purse: Purse;
  readonly nextStyle: () => number;
  readonly random: Random;
  readonly reportError: ReportError;
  readonly loggerFile?: FileLog;
}

/**
 * The other members of `GameHost` are left out because the game handles them itself.
 */
type ActivityGameEvents = Pick<GameHost, "didDrop" | "didWipe" | "didSettle" | "didEnd">;

/** The saved state of the level. */
type SavedState = Pick<ActivityGameData, "b_d" | "c_l" | "c_m" | "score" | "step">;

/** A classic game that starts from the level's own board, and is won by score or by collecting items. */
export class ActivityGame implements GameHost {
  readonly engine: GameEngine;
  /** How many of each item are still to be collected. */
  @observableRef accessor remaining: ReadonlyMap<number, number> = new Map();

  constructor(
    readonly level: BALevel,
    private readonly services: ActivityGameServices,
    private readonly events: ActivityGameEvents,
  ) {
    const { purse, nextStyle, reportError, loggerFile } = services;
    // `dealer()` runs here, inside the constructor, and needs `level` and `services`. Both are set
    // by then, as parameter properties are assigned first.
    this.engine = new GameEngine(this, {
      dealer: this.dealer(),
      purse,
      tuning: {
        getProgress: () => 1,
        prices: () => freeProps,
        nextStyle,
        // Read anew at each call, so it follows both the score and the missing items.
        isWon: () => this.progress >= 1,
        wipesEarnNothing: level.type === "collection",
      },
      reportError,
      loggerFile,
    });
  }

  /** The finished share of the level's goal. At 1 the level is won. */
  get progress(): number {
    const { score, collections = [] } = this.level;
    // A score goal takes precedence: collections don't count if the level has both.
    if (score !== undefined) return this.engine.score / score;
    const total = collections.reduce((sum, collection) => sum + collection.total, 0);
    const missing = [...this.remaining.values()].reduce((sum, count) => sum + count, 0);
    // With totals of 9 and 2, of which 2 items are missing, this is 9 / 11. Without any goal it
    // stays 0, so such a level can't be won by accident.
    return total === 0 ? 0 : (total - missing) / total;
  }

  /** Starts the level, or continues it from its saved state. */
  @action start(saved?: SavedState): void {
    const { collections = [] } = this.level;
    const board = saved?.b_d.map(BlockData.fromString) ?? startBoard(this.level);
    // Checked before anything changes, so a damaged save leaves the running state as it was.
    if (board.length !== 100) throw new RangeError(`A board of ${board.length} cells`);
    // Must be set before the engine starts, since dealing the first pieces reads it. `??` keeps a
    // saved 0, where `||` would ask for the whole total again.
    this.remaining = new Map(collections.map(({ id, total }) => [id, saved?.c_m[id] ?? total]));
    this.engine.start({
      ...emptyGame,
      currentBoardData: board,
      currentCandidateList: saved?.c_l ?? [],
      score: saved?.score ?? 0,
      step: saved?.step ?? 0,
    });
  }

  save(): SavedState {
    const { currentBoardData, currentCandidateList, score, step } = this.engine.save();
    // Cells and counts become plain strings and objects. The ids turn into text keys, by which
    // `start` still finds them.
    return {
      b_d: currentBoardData.map(String),
      c_l: currentCandidateList,
      c_m: Object.fromEntries(this.remaining),
      score,
      step,
    };
  }

  didCollect(items: readonly CollectedItem[]): void {
    // Works on a copy, because `observableRef` only notices a new map and not a change inside the
    // old one. Extra items stop at 0, so they can't make up for a kind that is still missing.
    const remaining = new Map(this.remaining);
    for (const { id } of items) remaining.set(id, Math.max(0, (remaining.get(id) ?? 0) - 1));
    this.remaining = remaining;
  }

  didDrop(drop: Drop): void {
    this.events.didDrop?.(drop);
  }

  didWipe(wiped: WipedData, combo: number): void {
    this.events.didWipe?.(wiped, combo);
  }

  didSettle(): void {
    this.events.didSettle?.();
  }

  didEnd(outcome: Outcome): void {
    this.events.didEnd?.(outcome);
  }

  private dealer(): TrayDealer {
    const { difficulty, random } = this.services;
    const { activityDiffCurve, candidateDifficultyDailyScoreConfigs, maxBigCandidate } = difficulty;
    // The curve depends on how many cells the level lists at its start. It is chosen once, so it
    // doesn't change as the board fills up.
    const filledCells = Object.keys(this.level.board).length;
    const dealer = new Dealer(
      {
        curve: getActivityCurve(activityDiffCurve, filledCells) ?? candidateDifficultyDailyScoreConfigs,
        curveBy: "step",
        dynamicDifficulty: DynamicDifficultyConfig.fallback,
        maxBigCandidate,
      },
      random,
    );
    // The arrow function looks up the missing items when a piece is dealt, not when the dealer is
    // made.
    return dealerWithItems(dealer, (shape, step) => this.addItem(shape, step));
  }

  /** The longer the game lasts, the more pieces carry an item. Items that are missing most appear most. */
  private addItem(shape: CandidateData, step: number): CandidateData {
    const { random } = this.services;
    // Score levels leave here without drawing a random number. The limit falls from 0.8 by 0.01
    // per step down to 0.3, so at step 30 half of the pieces get an item, and from step 50 on 70
    // percent.
    if (this.remaining.size === 0 || random() <= Math.max(0.3, 0.8 - 0.01 * step)) return shape;
    // Each id is entered once per missing item. With five of item 3 and none of item 7 missing,
    // the pool has five 3s and one 7, so finished kinds still turn up now and then.
    const pool = [...this.remaining].flatMap(([id, count]) => Array<number>(Math.max(count, 1)).fill(id));
    return withItems(shape, [randomItem(random, pool) ?? 0], random);
  }
}
