import { type Random, shuffled } from "../../base/random";
import type { DynamicDifficultyConfig } from "../difficulty/dynamic-difficulty-config";
import type { BoardCells } from "./board-cells";
import type { CandidateData } from "./candidate-data";
import { genCombinedBlocks } from "./combine-search";
import { GeneratorPuzzleCounter, type Strategy } from "./generator-puzzle-counter";
import { gapsOf, type LineGaps } from "./line-gaps";
import { candidatesConfigs } from "./shape-catalogue";
import { searchWholeBoard } from "./whole-board-search";

/** The shape families of the first tray. Later ones come from the difficulty level. */
const whiteList = [
  "1",
  "11",
  "111",
  "1111",
  "11|11",
  "01|11",
  "11|10|10",
  "10|10|11",
  "100|100|111",
  "111|111|111",
  "11111",
];

export interface GeneratorResult {
  /** Empty if the tray is filled at random. */
  readonly candidates: readonly CandidateData[];
  readonly strategy: Strategy;
  readonly filledCount: number;
  /** Where the pieces of a combine result are meant to go: "row-column", counted from 1. */
  readonly positions: readonly string[];
}

interface GeneratorRequest {
  readonly cells: BoardCells;
  readonly step: number;
  readonly holderPiece?: CandidateData;
  /** The player has paid for pieces that help. */
  readonly forceCanFill?: boolean;
}

/** Analyses the board to choose pieces that wipe at once, or a puzzle of pieces that only wipe together. */
export class CandidatesGenerator {
  readonly puzzleCounter = new GeneratorPuzzleCounter();
  private pool = shapesOf(whiteList);

  constructor(private readonly random: Random) {}

  resetCandidatesPool(keys: Iterable<string>): void {
    this.pool = shapesOf([...keys]);
  }

  genCandidates(
    { cells, step, holderPiece, forceCanFill = false }: GeneratorRequest,
    { emptyBoardN, middleBoardN, intentSeq }: DynamicDifficultyConfig,
  ): GeneratorResult {
    this.puzzleCounter.checkPuzzleCount(step);
    const filledCount = cells.filter((cell) => cell.count !== 0).length;
    const byChance = (strategy: Strategy) => ({ candidates: [], strategy, filledCount, positions: [] });
    if (filledCount < emptyBoardN) return byChance("big");
    if (filledCount < middleBoardN) return byChance("random");

    const gaps = gapsOf(cells);
    const isWipeStage = this.puzzleCounter.stageIn(intentSeq) === "wipe";
    if (isWipeStage || forceCanFill) {
      const candidates = this.genWipeCandidate(gaps);
      if (candidates.length === 0) return byChance("random");
      if (isWipeStage) this.puzzleCounter.forward("wipe");
      return { ...byChance("wipe"), candidates };
    }

    const combined = genCombinedBlocks(gaps, this.pool, this.random, holderPiece);
    if (!combined) return byChance("combine(random)");
    this.puzzleCounter.forward(combined.strategy);
    return {
      candidates: combined.placements.map(({ shape }) => shape),
      strategy: combined.strategy,
      filledCount,
      positions: combined.placements.map(({ row, col }) => `${row + 1}-${col + 1}`),
    };
  }

  private genWipeCandidate(gaps: LineGaps): CandidateData[] {
    const { wipeMatches } = searchWholeBoard(gaps, this.pool);
    return shuffled(this.random, wipeMatches)
      .slice(0, 3)
      .map(({ shape }) => shape);
  }
}

const shapesOf = (keys: readonly string[]): CandidateData[] =>
  candidatesConfigs.filter(({ key }) => keys.includes(key)).flatMap(({ values }) => values);
