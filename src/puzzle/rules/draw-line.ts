import type { Random } from "../../base/random";
import type { CandidateData } from "./candidate-data";
import type { CandidateConfig } from "./shape-catalogue";

/** The shapes end to end on a line, each as long as its weight: a random point on the line picks one. */
export class DrawLine {
  private readonly length: number;
  private readonly stretches: readonly { readonly shape: CandidateData; readonly end: number }[];

  constructor(families: readonly CandidateConfig[]) {
    let end = 0;
    this.stretches = families
      .filter(({ difficulty }) => difficulty > 0)
      .flatMap(({ values, difficulty }) =>
        values.map((shape) => {
          end += 1 / difficulty;
          return { shape, end };
        }),
      );
    this.length = end;
  }

  get shapes(): CandidateData[] {
    return this.stretches.map(({ shape }) => shape);
  }

  /** Returns `undefined` if there is no shape to draw. */
  draw(random: Random): CandidateData | undefined {
    const point = random() * this.length;
    return this.stretches.find(({ end }) => point <= end)?.shape;
  }
}
