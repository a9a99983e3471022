/*
 * Passes the engine's callbacks on to three reporters: one for moves, one for detailed reports and
 * one that counts solved puzzles. Drops and refills reach the puzzle counter first and then the
 * detailed report. The puzzle counter has stored state, so it is loaded by initialize, fed by
 * didDrop and didRefill, and written by save.
 */
import type { ReportError } from "../../base/report-error";
import { guard } from "../../canvas/guard";
import type { PlayServices } from "../../classic/game-services";
import { DetailReports } from "../../classic/reports/detail-reports";
import { MoveReports, type MoveServices } from "../../classic/reports/move-reports";
import type { Drop, GameHost, PaidUse } from "../../puzzle/engine/game-host";
import type { TrayPiece } from "../../puzzle/engine/tray-piece";
import type { Deal } from "../../puzzle/rules/dealer";
import type { WipedData } from "../../puzzle/rules/wiped-data";
import { DynamicDifficultyReporter } from "./dynamic-difficulty-reporter";

interface ReportedGame {
  readonly engine: { readonly step: number; readonly pieces: readonly TrayPiece[] };
  readonly isFirstEndlessGame: boolean;
}

/** Follows every move of an endless game, about which analytics receives more than about other games. */
export class PlayReports
  implements Pick<GameHost, "didPay" | "didTurnBack" | "didDrop" | "didWipe" | "didRefill">
{
  private readonly moves: MoveReports;
  private readonly details: DetailReports;
  private readonly puzzles: DynamicDifficultyReporter;
  private readonly reportError: ReportError;

  constructor(
    private readonly game: ReportedGame,
    { preferences, analytics, remoteConfig, reportError }: MoveServices & Pick<PlayServices, "reportError">,
  ) {
    this.reportError = reportError;
    this.moves = new MoveReports("endless", game, { preferences, analytics, remoteConfig });
    this.details = new DetailReports(preferences, analytics, remoteConfig);
    this.puzzles = new DynamicDifficultyReporter(preferences, analytics);
  }

  initialize(): Promise<void> {
    // Has to finish before the first drop or refill, because the loaded record replaces whatever
    // was counted until then.
    return this.puzzles.initialize();
  }

  /** Another game starts. */
  reset(): void {
    this.moves.reset();
    // Sets only the current count to 0; the total and the open puzzle are kept.
    this.puzzles.resetCurrentCount();
  }

  /** The pieces are those of the saved game, or for the first game those that the lessons have left. */
  didContinue(): void {
    const { engine, isFirstEndlessGame } = this.game;
    // A first game that already has moves, say at step 4, is reported as "prop" like any other
    // continued game.
    const isFirst = isFirstEndlessGame && engine.step === 0;
    void this.details.didRefill(engine.pieces, isFirst ? "first" : "prop", engine.step);
  }

  didPay(use: PaidUse, coins: number): void {
    this.moves.didPay(use, coins);
  }

  didTurnBack(): void {
    const { pieces, step } = this.game.engine;
    void this.details.didRefill(pieces, "prop", step);
  }

  didDrop({ matched }: Drop): void {
    // Read now, because the callback below runs later, when the engine may have moved on to
    // another step.
    const { step } = this.game.engine;
    guard(this.reportError, "DFReporter onCandidateFilled", () =>
      this.puzzles.onCandidateFilled(matched.shape),
    );
    // The detailed report includes the new count.
    void this.moves.didDrop().then(() => this.details.didDrop(matched, step));
  }

  didWipe(wiped: WipedData, combo: number): void {
    this.moves.didWipe(wiped, combo);
  }

  /**
   * Must follow the didDrop of the tray's last piece: the puzzle counter compares the placed
   * pieces with the old puzzle here, before it remembers the new one.
   */
  didRefill({ generated }: Deal): void {
    const { pieces, step } = this.game.engine;
    guard(this.reportError, "DFReporter onCandidatesGenerated", () =>
      this.puzzles.onCandidatesGenerated(generated),
    );
    // A deal without a generator result counts as "random".
    void this.details.didRefill(pieces, generated ? "dynamic" : "random", step);
  }

  /** Saved with the game. */
  save(): void {
    // Nobody waits for the write, so a failure is caught here and reported instead of becoming an
    // unhandled rejection.
    this.puzzles.saveRecord().catch((error) => this.reportError(error, "DFReporter save error"));
  }
}
