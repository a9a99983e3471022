import type { CandidateData } from "../rules/candidate-data";
import type { LineGaps } from "../rules/line-gaps";
import { type Placement, placementsOn } from "../rules/placement";

/** Prefers lines over anything, then a snug place. */
export function chooseMove(gaps: LineGaps, shapes: readonly CandidateData[]): Placement | undefined {
  let best: Placement | undefined;
  let bestValue = -1;
  for (const shape of shapes) {
    for (const placement of placementsOn(gaps, shape)) {
      const value = worthOf(placement, gaps);
      if (value > bestValue) {
        best = placement;
        bestValue = value;
      }
    }
  }
  return best;
}

function worthOf({ covers, shape }: Placement, gaps: LineGaps): number {
  let lines = 0;
  let contacts = 0;
  for (const { line, cells } of covers) {
    const gap = gaps[line] ?? 0;
    if (gap === cells) lines++;
    // One place to the left, so that the walls count as filled on both sides.
    const neighbours = (cells | (cells << 2)) & ~(cells << 1);
    contacts += bitCount(neighbours & ~(gap << 1));
  }
  return lines * 100 + contacts + shape.score;
}

function bitCount(bits: number): number {
  let count = 0;
  for (let rest = bits; rest !== 0; rest &= rest - 1) count++;
  return count;
}
