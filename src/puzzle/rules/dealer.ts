import type { Random } from "../../base/random";
import { type DifficultCurveV2, getDifficultLevel } from "../difficulty/difficult-curve-v2";
import type { DifficultLevel } from "../difficulty/difficult-level";
import type { DynamicDifficultyConfig } from "../difficulty/dynamic-difficulty-config";
import type { BoardCells } from "./board-cells";
import type { CandidateData } from "./candidate-data";
import { CandidateDataList } from "./candidate-data-list";
import type { CandidateShownChecker } from "./candidate-shown-checker";
import { CandidatesGenerator, type GeneratorResult } from "./candidates-generator";

/** How a game's mode is tuned. It is read at every refill, so changes apply from the next one on. */
export interface DealSettings {
  readonly curve: DifficultCurveV2;
  /** What the curve depends on: the round in endless games, the step in all others. */
  readonly curveBy: "round" | "step";
  /** Only endless games analyse the board; it is switched off for the others. */
  readonly dynamicDifficulty: DynamicDifficultyConfig;
  readonly maxBigCandidate: number;
  /** How many pieces of a tray have to fit, if set. */
  readonly randomFillLimit?: number;
  readonly isFirstEndlessGame?: boolean;
  /** Only endless games limit the number of new shapes. */
  readonly shownChecker?: Pick<CandidateShownChecker, "hasShown">;
}

interface DealRequest {
  readonly cells: BoardCells;
  readonly holderPiece?: CandidateData;
  readonly round: number;
  readonly step: number;
  /** The player has paid for pieces that help. */
  readonly forceCanFill?: boolean;
}

/** A new tray, and how it was chosen. */
export interface Deal {
  readonly shapes: readonly CandidateData[];
  readonly level: DifficultLevel;
  /** The result of analysing the board; `undefined` if that is switched off. */
  readonly generated?: GeneratorResult;
  /** Pieces that fitted nowhere, with their replacements. */
  readonly replaced: readonly string[];
}

/** Fills the tray. A game keeps its dealer when it restarts, so that a seeded sequence continues. */
export class Dealer {
  private readonly shapes: CandidateDataList;
  private readonly generator: CandidatesGenerator;
  private level: DifficultLevel | undefined;

  constructor(
    private readonly settings: DealSettings,
    random: Random,
  ) {
    this.shapes = new CandidateDataList(random);
    this.generator = new CandidatesGenerator(random);
  }

  /** Saved with the game. */
  get stageAmount(): number {
    return this.generator.puzzleCounter.stageAmount;
  }

  restoreFromCache(stageAmount: number, step: number): void {
    this.generator.puzzleCounter.restoreFromCache(stageAmount, step);
  }

  deal(request: DealRequest): Deal {
    const { dynamicDifficulty, maxBigCandidate, randomFillLimit } = this.settings;
    const generated = dynamicDifficulty.dynamicBlockOn
      ? this.generator.genCandidates(request, dynamicDifficulty)
      : undefined;
    const level = this.adjustDifficult(request[this.settings.curveBy], generated?.strategy === "big");
    const shapes = this.shapes.genRandomCandidateList({
      ...request,
      generated: generated?.candidates ?? [],
      maxBigCandidate,
      randomFillLimit,
    });
    return { shapes, level, generated, replaced: this.shapes.replaced };
  }

  private adjustDifficult(progress: number, isBoardEmpty: boolean): DifficultLevel {
    const { curve, dynamicDifficulty, isFirstEndlessGame, shownChecker } = this.settings;
    const level = isBoardEmpty ? dynamicDifficulty.emptyCurve : getDifficultLevel(curve, progress);
    if (level.name === this.level?.name) return this.level;

    const seed = (isFirstEndlessGame ? curve.firstSeed : undefined) ?? curve.seed;
    this.shapes.resetDifficulty(level.candidateConf, isBoardEmpty ? undefined : seed);
    if (shownChecker) this.shapes.checkAndResetNewCandidates(shownChecker);
    this.generator.resetCandidatesPool(level.candidateConf.keys());
    this.level = level;
    return level;
  }
}
