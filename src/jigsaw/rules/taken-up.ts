import { type CasualGameData, wall } from "./casual-game-data";
import { readPiece } from "./saved-piece";

type LeftGame = Pick<CasualGameData, "currentBoardData" | "currentCandidateList" | "currentHintList">;

/** An unplayed level with its pieces as they were left. Nothing if they don't fill it any more: it was drawn anew. */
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
    // The pieces of square levels come in another order each time.
    currentCandidateMatchBlock: outlines.map((outline) => targets.get(outline) ?? []),
  };
}

/** Tells the pieces of a level apart, whatever their style. */
function outlineOf(piece: string): string {
  const { shape } = readPiece(piece);
  return `${shape.cols}: ${shape.cells.map(({ count }) => count)}`;
}

const isWall = ({ count }: { readonly count: number }) => count === wall;
