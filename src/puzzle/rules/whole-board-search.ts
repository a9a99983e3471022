import type { CandidateData } from "./candidate-data";
import type { LineGaps } from "./line-gaps";
import { type Placement, placementsOn } from "./placement";

export interface WholeBoardResult {
  /** The fitting placements of each shape that completes no line by itself. */
  readonly quietGroups: readonly (readonly Placement[])[];
  /** Every placement that completes a line. */
  readonly wipeMatches: readonly Placement[];
  /** The shapes that fit nowhere. */
  readonly unplaceable: readonly CandidateData[];
}

/** Tries every shape at every position. */
export function searchWholeBoard(gaps: LineGaps, shapes: readonly CandidateData[]): WholeBoardResult {
  const groups = shapes.map((shape) => placementsOn(gaps, shape));
  const completes = (placement: Placement) => placement.completesLine(gaps);
  return {
    quietGroups: groups.filter((group) => group.length > 0 && !group.some(completes)),
    wipeMatches: groups.flat().filter(completes),
    unplaceable: shapes.filter((_, index) => groups[index]?.length === 0),
  };
}
