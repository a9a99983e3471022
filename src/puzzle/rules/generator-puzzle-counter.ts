/** What kind of help or puzzle the dealer found on the board. */
export type Strategy =
  | "big"
  | "random"
  | "wipe"
  | "combine"
  | "combine-wipe"
  | "combine-random"
  | "combine-single"
  | "combine-place"
  | "combine(random)";

export type Stage = "wipe" | "combine";

/** In tenths of a stage: the better the puzzle, the sooner the next stage comes. */
const advances: Partial<Record<Strategy, number>> = {
  wipe: 10,
  combine: 10,
  "combine-random": 3,
  "combine-single": 5,
  "combine-place": 3,
};

/** n is n wipe stages, −n is n combine stages. */
type StageGroups = readonly (readonly number[])[];

const defaultGroups: StageGroups = [
  [-2, 2],
  [-3, 2],
  [-3, 1],
  [-4, 1],
  [-5, 1],
  [-6, 1],
  [-7, 1],
  [-8, 1],
  [-9, 1],
  [-10, 1],
];

/** A game's progress in the endless sequence of wipe and combine stages. */
export class GeneratorPuzzleCounter {
  private amount = 0;
  private lastStep = 0;

  get stageAmount(): number {
    return this.amount;
  }

  stageIn(groups = defaultGroups): Stage {
    const stages = groups
      .flat()
      .flatMap((count) => new Array<Stage>(Math.abs(count)).fill(count > 0 ? "wipe" : "combine"));
    return stages[Math.floor(this.amount / 10) % stages.length] ?? "combine";
  }

  /** Called for every refill. Trays dealt before the first drop don't count. */
  checkPuzzleCount(step: number): void {
    if (this.lastStep === 0) this.amount = 0;
    this.lastStep = step;
  }

  forward(strategy: Strategy): void {
    this.amount += advances[strategy] ?? 0;
  }

  restoreFromCache(stageAmount: number, step: number): void {
    this.amount = stageAmount;
    this.lastStep = step;
  }
}
