/*
 * Keeps two kinds of counts for wipes: one per cell of the board, in memory for the current game,
 * and several stored ones that run over all games up to a limit. Each wipe first updates the
 * cells, then logs the whole board if configured, then the first wipe, and last the milestones.
 */
import { GameWipeConfig } from "../../config/records/game-configs";
import type { RemoteConfigUtils } from "../../config/remote-config-utils";
import { emptyBoard, positionOf } from "../../puzzle/rules/board-cells";
import type { WipedData } from "../../puzzle/rules/wiped-data";
import type { AnalyticsUtil } from "../../reporting/analytics-util";
import { preferenceKeys } from "../../storage/preference-keys";
import { type CountPreferences, countUpTo, isFirstTime } from "./player-counts";

/** Logs milestones in a new player's wipes, and every wipe if the remote configuration asks for it. */
export class WipeReports {
  /** How often each cell of the board was wiped in this game. */
  private wipeCounts: readonly number[] = [];

  constructor(
    private readonly mode: string,
    private readonly preferences: CountPreferences,
    private readonly analytics: Pick<AnalyticsUtil, "logEvent">,
    private readonly remoteConfig: Pick<RemoteConfigUtils, "read">,
  ) {
    this.reset();
  }

  /** A new game begins, or a saved one continues. */
  reset(): void {
    this.wipeCounts = emptyBoard.map(() => 0);
  }

  async didWipe(wiped: WipedData, combo: number, step: number, isFirstGame: boolean): Promise<void> {
    // Runs before any `await`, so wipes in quick succession are counted in their order. A cell
    // where a wiped row and column cross still rises by only one.
    this.wipeCounts = this.wipeCounts.map((count, index) => {
      const { row, col } = positionOf(index);
      return wiped.contains(row, col) ? count + 1 : count;
    });
    if (this.remoteConfig.read(GameWipeConfig).enable) {
      // One character per cell in base 36: 9 stays "9", 10 becomes "a", and 35 or more is "z".
      // Without the cap, 36 would become "10" and shift all the cells after it.
      const wipe = this.wipeCounts.map((count) => Math.min(count, 35).toString(36)).join("");
      this.analytics.logEvent("game_wipe", { step, mode: this.mode, wipe });
    }
    if (isFirstGame && (await isFirstTime(this.preferences, preferenceKeys.firstWipeEvent))) {
      this.analytics.logEvent("game_first_wipe");
    }
    await this.reportMilestones(wiped.lineCount, combo);
  }

  private async reportMilestones(lines: number, combo: number): Promise<void> {
    const { preferences } = this;
    // Logs every 20th wipe up to the 200th. `undefined` means that the limit was reached earlier.
    const wipes = await countUpTo(preferences, preferenceKeys.wipeEventEt, 200);
    if (wipes && wipes % 20 === 0) this.analytics.logEvent(`et_${wipes}`);

    // Adds all lines of the wipe, so the count may end above 201. A remainder below `lines` means
    // that this wipe reached or passed a multiple of 20: 38 + 3 = 41 leaves 1 and logs `el_40`,
    // but 40 + 3 = 43 leaves 3 and logs nothing.
    const allLines = await countUpTo(preferences, preferenceKeys.wipeEventEl, 201, lines);
    // Several lines at once may skip the exact milestone.
    if (allLines && allLines % 20 < lines) this.analytics.logEvent(`el_${allLines - (allLines % 20)}`);

    // Each number of lines has a count of its own, and its first 11 wipes are all logged.
    if (lines >= 2) {
      const alike = await countUpTo(preferences, preferenceKeys.wipeEventMle(lines), 11);
      if (alike) this.analytics.logEvent(`mle${lines}_${alike}`);
    }
    // Each of the first 20 wipes in a combo is logged. The number is that of such wipes so far,
    // not the length of the combo.
    if (combo >= 2) {
      const combos = await countUpTo(preferences, preferenceKeys.wipeEventCombo, 20);
      if (combos) this.analytics.logEvent(`combo${combos}`);
    }
  }
}
