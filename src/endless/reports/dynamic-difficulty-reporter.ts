import { array, object, optional, string } from "valibot";
import { whole } from "../../base/number-schemas";
import type { CandidateData } from "../../puzzle/rules/candidate-data";
import type { GeneratorResult } from "../../puzzle/rules/candidates-generator";
import type { AnalyticsUtil } from "../../reporting/analytics-util";
import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import { storedKey } from "../../storage/stored-key";

const shapeTexts = array(string());
const total = optional(whole, 0);

const resolveRecord = storedKey(
  "game_puzzle_resolve_record",
  object({
    /** The pieces of the open puzzle, and those that were placed since it was dealt. */
    lastCandidates: shapeTexts,
    filledCandidates: shapeTexts,
    /** Puzzles solved since the last restart, and in total. */
    count: total,
    totalCount: total,
  }),
  { lastCandidates: [], filledCandidates: [], count: 0, totalCount: 0 },
);

/** Counts the puzzles that the player solves: every piece of one was placed, and no other, before the next tray. */
export class DynamicDifficultyReporter {
  private record = resolveRecord.absent;

  constructor(
    private readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">,
    private readonly analytics: Pick<AnalyticsUtil, "logEvent">,
  ) {}

  async initialize(): Promise<void> {
    this.record = await this.preferences.read(resolveRecord);
  }

  /** Called for every new tray, with the result of analysing the board. */
  onCandidatesGenerated(generated?: GeneratorResult): void {
    const { lastCandidates, filledCandidates } = this.record;
    if (lastCandidates.length > 0 && areSame(lastCandidates, filledCandidates)) this.countSolved();
    const isPuzzle = generated?.strategy === "combine";
    this.record = {
      ...this.record,
      lastCandidates: isPuzzle ? generated.candidates.map((shape) => shape.toSimpleString()) : [],
      filledCandidates: [],
    };
  }

  onCandidateFilled(shape: CandidateData): void {
    if (this.record.lastCandidates.length === 0) return;
    this.record = {
      ...this.record,
      filledCandidates: [...this.record.filledCandidates, shape.toSimpleString()],
    };
  }

  async saveRecord(): Promise<void> {
    await this.preferences.write(resolveRecord, this.record);
  }

  resetCurrentCount(): void {
    this.record = { ...this.record, count: 0 };
  }

  private countSolved(): void {
    const count = this.record.count + 1;
    const totalCount = this.record.totalCount + 1;
    this.record = { ...this.record, count, totalCount };
    this.analytics.logEvent("resolve_combine", { count, total_count: totalCount });
  }
}

const areSame = (shapes: readonly string[], others: readonly string[]): boolean =>
  [...shapes].sort().join() === [...others].sort().join();
