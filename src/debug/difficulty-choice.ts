import { action, reaction } from "mobx";
import type { DifficultCurveV2 } from "../puzzle/difficulty/difficult-curve-v2";
import type { DifficultyStore } from "../puzzle/difficulty/difficulty-store";
import type { DebugStore } from "./debug-store";

/** The testers' difficulty curve for endless games, which can be reset to the players' one. */
export class DifficultyChoice {
  private usual: DifficultCurveV2;

  constructor(
    private readonly difficulty: DifficultyStore,
    private readonly debug: DebugStore,
  ) {
    this.usual = difficulty.candidateDifficultyScoreConfigs;
    // Remote configuration may bring another curve at any time, which then replaces the testers' one.
    reaction(
      () => difficulty.candidateDifficultyScoreConfigs,
      (curve) => {
        if (curve === debug.difficultCurve) return;
        this.usual = curve;
        debug.switchDifficultCurve(undefined);
      },
    );
  }

  /** Applies from the next refill on, in a running game too. Without a curve, games are dealt as for players. */
  @action choose(curve?: DifficultCurveV2): void {
    this.debug.switchDifficultCurve(curve);
    this.difficulty.candidateDifficultyScoreConfigs = curve ?? this.usual;
  }
}
