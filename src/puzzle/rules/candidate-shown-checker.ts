import type { CandidateData } from "./candidate-data";

/** Remembers which shapes the player has seen. A shape also counts for its rotations. */
export class CandidateShownChecker {
  constructor(
    private history: readonly string[],
    private readonly saveHistory: (history: readonly string[]) => void,
  ) {}

  hasShown(shape: CandidateData): boolean {
    let turned = shape;
    for (let quarter = 0; quarter < 4; quarter++) {
      if (this.history.includes(turned.toSimpleString())) return true;
      turned = turned.rotate();
    }
    return false;
  }

  markShown(shape: CandidateData): void {
    if (this.hasShown(shape)) return;
    this.history = [...this.history, shape.toSimpleString()];
    this.saveHistory(this.history);
  }
}
