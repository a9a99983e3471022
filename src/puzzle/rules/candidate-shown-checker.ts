import type { CandidateData } from "./candidate-data";

/** Knows which shapes the player has been shown. A shape stands for all its turns. */
export class CandidateShownChecker {
  constructor(
    private history: readonly string[],
    private readonly saveHistory: (history: readonly string[]) => void,
  ) {}

  hasShown(shape: CandidateData): boolean {
    return shape.orientations().some((turned) => this.history.includes(turned.toSimpleString()));
  }

  markShown(shape: CandidateData): void {
    if (this.hasShown(shape)) return;
    this.history = [...this.history, shape.toSimpleString()];
    this.saveHistory(this.history);
  }
}
