import { shapeFamilyKeys } from "../difficulty/shape-family-keys";
import { CandidateData } from "./candidate-data";

/** A shape and its rotations. Difficulty tables use the first one's key for all of them. */
export interface CandidateConfig {
  readonly key: string;
  /** An inverse weight: each shape of the family is drawn in proportion to 1 ÷ difficulty, and never at 0. */
  readonly difficulty: number;
  readonly values: readonly CandidateData[];
}

const difficulties: Record<(typeof shapeFamilyKeys)[number], number> = {
  "1": 2,
  "11": 1,
  "111": 1.5,
  "1111": 3,
  "11|11": 1.25,
  "01|11": 1.25,
  "01|10": 1.25,
  "10|11|01": 1.75,
  "01|11|10": 1.75,
  "11|10|10": 1.75,
  "10|11|10": 1.5,
  "10|10|11": 1.75,
  "11|10|11": 2.5,
  "010|111|010": 3.5,
  "100|111|100": 2.5,
  "100|100|111": 2.5,
  "111|111|111": 0,
  "11111": 0,
};

export const candidatesConfigs: readonly CandidateConfig[] = shapeFamilyKeys.map((key) => ({
  key,
  difficulty: difficulties[key],
  values: CandidateData.fromKey(key).orientations(),
}));

/** The first shape of a piece's family, whatever the piece's rotation, style and coins. */
export function getOriginCandidate(piece: CandidateData): CandidateData | undefined {
  const filled = piece.getPathIndex().join();
  const isSame = (shape: CandidateData) =>
    shape.cols === piece.cols && shape.rows === piece.rows && shape.getPathIndex().join() === filled;
  return candidatesConfigs.find(({ values }) => values.some(isSame))?.values[0];
}
