import { type CasualGameData, wall } from "./casual-game-data";
import { readPiece } from "./saved-piece";

type LeftGame = Pick<CasualGameData, "currentBoardData" | "currentCandidateList" | "currentHintList">;

/**
 * Returns a new level with its pieces as the player left them, or `undefined` if they don't fit because the level has
 * been redesigned since.
 */
export function takenUp(level: CasualGameData, left: LeftGame): CasualGameData | undefined {
  const targets = new Map(
    level.currentCandidateList.map((piece, index) => [
      outlineOf(piece),
      level.currentCandidateMatchBlock[index] ?? [],
    ]),
  );
  const outlines = left.currentCandidateList.map(outlineOf);
  const fits =
    String([...targets.keys()].sort()) === String([...outlines].sort()) &&
    String(level.baseBoardData.map(isWall)) === String(left.currentBoardData.map(isWall));
  if (!fits) return undefined;
  return {
    ...level,
    currentCandidateList: left.currentCandidateList,
    currentHintList: left.currentHintList,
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
