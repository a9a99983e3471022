import type { Random } from "../src/base/random";
import type { TrayPiece } from "../src/puzzle/engine/tray-piece";
import type { BoardCells } from "../src/puzzle/rules/board-cells";
import { gapsOf, type LineGaps } from "../src/puzzle/rules/line-gaps";
import { type Placement, placementsOn } from "../src/puzzle/rules/placement";

interface Move {
  readonly piece: TrayPiece;
  readonly placement: Placement;
}

export interface Player {
  /** The share of possible places that the player notices. Beginners miss most of them. */
  readonly attention: number;
  readonly random: Random;
}

/** Prefers moves that fill lines, then those with the most contact to filled cells. */
export function chooseMove(
  board: BoardCells,
  pieces: readonly TrayPiece[],
  { attention, random }: Player,
): Move | undefined {
  const gaps = gapsOf(board);
  let best: Move | undefined;
  let bestWorth = -1;
  for (const piece of pieces) {
    for (const placement of placementsOn(gaps, piece.shape)) {
      const worth = random() < attention ? worthOf(placement, gaps) : 0;
      if (worth <= bestWorth) continue;
      best = { piece, placement };
      bestWorth = worth;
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
    // Shifted left by one, so that the walls on both sides count as filled.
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
