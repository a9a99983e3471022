import { action, reaction } from "mobx";
import type { DifficultCurveV2 } from "../puzzle/difficulty/difficult-curve-v2";
import type { DifficultyStore } from "../puzzle/difficulty/difficulty-store";
import type { DebugStore } from "./debug-store";

/** What testers have endless games dealt by, and the way back to what players get. */
export class DifficultyChoice {
  private usual: DifficultCurveV2;

  constructor(
    private readonly difficulty: DifficultyStore,
    private readonly debug: DebugStore,
  ) {
    this.usual = difficulty.candidateDifficultyScoreConfigs;
    // Remote configuration may bring another curve at any time. Then that one deals.
    reaction(
      () => difficulty.candidateDifficultyScoreConfigs,
      (curve) => {
        if (curve === debug.difficultCurve) return;
        this.usual = curve;
        debug.switchDifficultCurve(undefined);
      },
    );
  }

  /** From the next refill on, in a running game too. Without a curve, games are dealt as for players. */
  @action choose(curve?: DifficultCurveV2): void {
    this.debug.switchDifficultCurve(curve);
    this.difficulty.candidateDifficultyScoreConfigs = curve ?? this.usual;
  }
}
