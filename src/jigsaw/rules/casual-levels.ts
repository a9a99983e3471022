import { type Random, shuffled } from "../../base/random";
import type { ReportError } from "../../base/report-error";
import { BlockData } from "../../puzzle/rules/block-data";
import { CandidateData } from "../../puzzle/rules/candidate-data";
import { type CasualGameData, wall } from "./casual-game-data";
import { blockJigsawGuideConfig } from "./guide-level";
import type { BJLevelConfigV1, MatrixShape } from "./level-config";

const picturePrefix = "jigsaw_";

const isPictureLevel = (id: string): boolean => id.startsWith(picturePrefix);

interface LevelSource {
  /** Returns the picture level with this number, or else the first one. Throws if it is unreadable. */
  readonly configOf: (number: number) => BJLevelConfigV1;
  readonly random: Random;
  readonly reportError: ReportError;
}

/** Returns a new level. */
export function levelById(id: string, { configOf, random, reportError }: LevelSource): CasualGameData {
  if (!isPictureLevel(id)) return squareLevel(id, random);
  const number = /^\d+$/.exec(id.slice(picturePrefix.length));
  try {
    return jigsawByConfig(id, configOf(number ? Number(number) : 1));
  } catch (error) {
    reportError(error, "jigsaw level parse error");
    return jigsawByConfig(`${picturePrefix}1`, configOf(1));
  }
}

/** The lesson's level: every piece except the last is in its place. */
export function guideLevel(): CasualGameData {
  const level = jigsawByConfig("jigsaw_177", blockJigsawGuideConfig);
  return { ...level, currentHintList: blockJigsawGuideConfig.candidates.slice(0, -1).map(numberInLevel) };
}

function jigsawByConfig(id: string, config: BJLevelConfigV1): CasualGameData {
  const board = config.shape.data.map((bit) => (bit ? new BlockData(wall) : BlockData.empty));
  return {
    id,
    baseBoardData: board,
    currentBoardData: board,
    rows: config.shape.r,
    cols: config.shape.c,
    currentCandidateList: config.candidates.map((piece) => {
      const number = numberInLevel(piece);
      return String(shapeOf(piece.shape, new BlockData(number, "block", number)));
    }),
    currentHintList: [],
    score: 0,
    currentCandidateMatchBlock: config.candidates.map(({ tr, tl }) => [`${tr}_${tl}`]),
    gameType: "animal",
    bjAssetKey: config.maskPath,
  };
}

const numberInLevel = ({ id }: { readonly id: number }): number => id + 1;

const shapeOf = ({ c, data }: MatrixShape, cell: BlockData): CandidateData =>
  new CandidateData(
    data.map((bit) => (bit ? cell : BlockData.empty)),
    c,
  );

/** The rows of the grid show the solved board, with a digit for each piece. */
function squareLevel(grid: string, random: Random): CasualGameData {
  const rows = grid.split(",");
  const cols = rows[0]?.length ?? 0;
  if (rows.some((row) => row.length !== cols)) throw new SyntaxError(`Grid of uneven rows "${grid}"`);
  const board = Array.from({ length: rows.length * cols }, () => BlockData.empty);
  const pieces = shuffled(random, squarePieces(rows));
  return {
    id: grid,
    baseBoardData: board,
    currentBoardData: board,
    rows: rows.length,
    cols,
    currentCandidateList: pieces.map(({ shape }) => shape),
    currentHintList: [],
    score: 0,
    currentCandidateMatchBlock: pieces.map(({ targets }) => targets),
    gameType: "square",
    bjAssetKey: null,
  };
}

/** The pieces 1, 2, 3 and so on, up to the first missing digit. */
function squarePieces(rows: readonly string[]): { shape: string; targets: string[] }[] {
  const pieces = [];
  for (let digit = 1; digit <= 9 && rows.some((row) => row.includes(`${digit}`)); digit++) {
    const cells = rows.flatMap((row, y) =>
      [...row].flatMap((cell, x) => (cell === `${digit}` ? { x, y } : [])),
    );
    const xs = cells.map(({ x }) => x);
    const ys = cells.map(({ y }) => y);
    const shape = rows
      .slice(Math.min(...ys), Math.max(...ys) + 1)
      .map((row) => row.slice(Math.min(...xs), Math.max(...xs) + 1))
      .map((row) => Array.from(row, (cell) => (cell === `${digit}` ? digit : 0)).join(","))
      .join("|");
    pieces.push({ shape, targets: cells.map(({ x, y }) => `${y}_${x}`) });
  }
  return pieces;
}
