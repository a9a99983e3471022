import { isTaskBigReward, type LevelReward, rewardOf } from "../../economy/level-reward";

interface Segment {
  readonly reward: LevelReward;
  readonly weight: number;
}

const segment = (weight: number, given: Partial<LevelReward>): Segment => ({
  weight,
  reward: rewardOf(given),
});

/** The prizes around the luck wheel, clockwise from the pointer. */
export const segments: readonly Segment[] = [
  segment(250, { refresh: 1 }),
  segment(60, { refresh: 3 }),
  segment(290, { coin: 10 }),
  segment(60, { rotate: 3 }),
  segment(240, { rotate: 1 }),
  segment(60, { coin: 100 }),
  segment(280, { coin: 20 }),
  segment(50, { coin: 200 }),
];

/** Picks a segment by weight, for a random number from 0 up to 1. */
export function drawSegment(random: number, onlyBig: boolean): number {
  const candidates = segments.filter(({ reward }) => !onlyBig || isTaskBigReward(reward));
  let left = random * candidates.reduce((total, { weight }) => total + weight, 0);
  const drawn = candidates.find(({ weight }) => {
    left -= weight;
    return left < 0;
  });
  // Rounding errors may skip the last one.
  return segments.indexOf(drawn ?? (candidates.at(-1) as Segment));
}

const fullTurn = 2 * Math.PI;

/** The turn from the wheel's current angle until the segment is under the pointer, clockwise, in radians. */
export const turnTo = (index: number, standing: number): { start: number; end: number } => ({
  start: standing % fullTurn,
  end: 3 * fullTurn - (index * fullTurn) / segments.length,
});
