import { type CasualGameData, wall } from "./casual-game-data";
import { readPiece } from "./saved-piece";

type SavedLevel = Pick<CasualGameData, "currentBoardData" | "currentCandidateList" | "currentHintList">;

/** Returns a new level with the saved pieces, or `undefined` if they don't fit it any more: it was redesigned. */
export function restoredLevel(level: CasualGameData, saved: SavedLevel): CasualGameData | undefined {
  const targets = new Map(
    level.currentCandidateList.map((piece, index) => [
      outlineOf(piece),
      level.currentCandidateMatchBlock[index] ?? [],
    ]),
  );
  const outlines = saved.currentCandidateList.map(outlineOf);
  const fits =
    String([...targets.keys()].sort()) === String([...outlines].sort()) &&
    String(level.baseBoardData.map(isWall)) === String(saved.currentBoardData.map(isWall));
  if (!fits) return undefined;
  return {
    ...level,
    currentCandidateList: saved.currentCandidateList,
    currentHintList: saved.currentHintList,
    // The pieces of square levels are shuffled each time.
    currentCandidateMatchBlock: outlines.map((outline) => targets.get(outline) ?? []),
  };
}

/** Identifies a piece within its level, whatever its style. */
function outlineOf(piece: string): string {
  const { shape } = readPiece(piece);
  return `${shape.cols}: ${shape.cells.map(({ count }) => count)}`;
}

const isWall = ({ count }: { readonly count: number }) => count === wall;
