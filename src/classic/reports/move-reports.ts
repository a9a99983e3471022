/*
 * Passes the moves of a game on to the reports for drops and wipes and to the detector of skilled
 * players, and logs paid uses itself. One instance serves several games in a row: `reset` clears
 * what belongs to a single game, while the stored counts carry on.
 */
import type { GameHost, PaidUse } from "../../puzzle/engine/game-host";
import type { WipedData } from "../../puzzle/rules/wiped-data";
import type { PlayServices } from "../game-services";
import { DropReports } from "./drop-reports";
import { SkilledUserDetector } from "./skilled-user-detector";
import { WipeReports } from "./wipe-reports";

export type MoveServices = Pick<PlayServices, "preferences" | "analytics" | "remoteConfig">;

interface ReportedGame {
  readonly engine: { readonly step: number };
  /**
   * Read at each move, not once in the constructor, so the game may change it. A game without it
   * counts as not being the first.
   */
  readonly isFirstEndlessGame?: boolean;
  reloadDynamicDifficultyConfig?(): void;
}

/** Receives every move of a classic game, and logs the player's progress over all modes. */
export class MoveReports implements Pick<GameHost, "didPay" | "didWipe"> {
  private readonly drops: DropReports;
  private readonly wipes: WipeReports;
  private readonly skill: SkilledUserDetector;

  constructor(
    mode: "endless" | "daily" | "activity",
    private readonly game: ReportedGame,
    private readonly services: MoveServices,
  ) {
    const { preferences, analytics, remoteConfig } = services;
    this.drops = new DropReports(mode, preferences, analytics);
    this.wipes = new WipeReports(mode, preferences, analytics, remoteConfig);
    this.skill = new SkilledUserDetector(preferences, analytics, () =>
      game.reloadDynamicDifficultyConfig?.(),
    );
  }

  /** Called when another game begins. */
  reset(): void {
    // Both hold counts in memory for the current game. `drops` keeps its count in storage and has
    // nothing to clear.
    this.wipes.reset();
    this.skill.resetCurrentCount();
  }

  /**
   * A holder is reported as paid or free, depending on whether it cost coins; other uses put their
   * name into the event.
   */
  didPay(use: PaidUse, coins: number): void {
    const { analytics } = this.services;
    if (use === "holder") {
      analytics.logEventEx("holder_used", { itemCategory: coins > 0 ? "paid" : "free", value: coins });
    } else analytics.logEvent(`${use}_used`, { coins_cost: coins });
  }

  /** Resolves when the drop is counted. */
  didDrop(): Promise<void> {
    return this.drops.didDrop(this.game.isFirstEndlessGame === true);
  }

  didWipe(wiped: WipedData, combo: number): void {
    const { engine, isFirstEndlessGame = false } = this.game;
    // Neither report is awaited, so the game doesn't wait for storage. The step is read now and
    // passed by value, so later moves can't change it.
    void this.wipes.didWipe(wiped, combo, engine.step, isFirstEndlessGame);
    // A combo starts at 2 here, the same bound as in `WipeReports`.
    void this.skill.detect(engine.step, wiped.lineCount, combo >= 2);
  }
}
