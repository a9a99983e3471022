/*
 * Passes each report on an ad to the callbacks added for it, matched by id and kind together.
 */
import type { Cancel } from "../base/clock";
import type { AdReport, AdUnit } from "./ads-bridge";

type Named = Pick<AdUnit, "id" | "kind">;

/** Listeners, each for one ad. */
export class AdListeners {
  private readonly entries = new Set<{ ad: Named; onReport: (report: AdReport) => void }>();

  readonly add = (ad: Named, onReport: (report: AdReport) => void): Cancel => {
    const entry = { ad, onReport };
    this.entries.add(entry);
    return () => this.entries.delete(entry);
  };

  tell({ id, kind }: Named, report: AdReport): void {
    // Loops over a copy, so a listener that a callback removes is still told in this round.
    for (const { ad, onReport } of [...this.entries]) if (ad.id === id && ad.kind === kind) onReport(report);
  }
}
