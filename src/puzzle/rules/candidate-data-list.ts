import { type Random, randomItem, seededRandom, shuffled } from "../../base/random";
import type { CandidateConf } from "../difficulty/difficult-level";
import type { BoardCells } from "./board-cells";
import { getMatched } from "./board-helper";
import { CandidateData } from "./candidate-data";
import type { CandidateShownChecker } from "./candidate-shown-checker";
import { DrawLine } from "./draw-line";
import { type CandidateConfig, candidatesConfigs } from "./shape-catalogue";

const traySize = 3;
const newCandidatesPerLevel = 2;
/** This many draws in a row fail only if the level has hardly any other shape. */
const maxDraws = 100;
const fitDraws = 3;
/** It fits wherever anything does. */
const singleCell = CandidateData.fromKey("1");

export interface TrayRequest {
  readonly cells: BoardCells;
  /** The pieces that the generator has already chosen. */
  readonly generated: readonly CandidateData[];
  readonly maxBigCandidate: number;
  /** How many pieces have to fit, if set. */
  readonly randomFillLimit?: number;
  /** The player has paid for pieces that help. */
  readonly forceCanFill?: boolean;
}

/** The shapes of the current difficulty level: draws them by weight, and fills trays with them. */
export class CandidateDataList {
  /** The pieces that fitted nowhere in the last tray, with their replacements: "1,1,1->1". */
  replaced: readonly string[] = [];
  private random: Random;
  private families: readonly CandidateConfig[] = candidatesConfigs;
  private drawLine = new DrawLine(candidatesConfigs);
  private newCandidates: readonly CandidateData[] = [];
  private newCandidateQuota = newCandidatesPerLevel;

  constructor(private readonly ownRandom: Random) {
    this.random = ownRandom;
  }

  /** The same seed gives the same pieces. */
  resetDifficulty(weights: CandidateConf, seed?: number): void {
    this.random = seed === undefined ? this.ownRandom : seededRandom(seed);
    this.families = candidatesConfigs.map((family) => ({
      ...family,
      difficulty: weights.get(family.key) ?? 0,
    }));
    this.drawLine = new DrawLine(this.families);
  }

  /** Limits how many new shapes the player sees after each change of level. */
  checkAndResetNewCandidates(checker: Pick<CandidateShownChecker, "hasShown">): void {
    this.newCandidates = this.drawLine.shapes.filter((shape) => !checker.hasShown(shape));
    this.newCandidateQuota = newCandidatesPerLevel;
  }

  genRandomCandidateData(): CandidateData {
    return this.drawLine.draw(this.random) ?? singleCell;
  }

  genRandomCandidateList(request: TrayRequest): CandidateData[] {
    const { generated, maxBigCandidate } = request;
    this.replaced = [];
    const tray = generated.length > 0 ? [...generated] : this.takeNewCandidate();
    while (tray.length < traySize) tray.push(this.drawBeside(tray, maxBigCandidate));
    return generated.length > 0 ? shuffled(this.random, tray) : this.checkCandidateData(tray, request);
  }

  private takeNewCandidate(): CandidateData[] {
    const shape = this.newCandidateQuota > 0 ? randomItem(this.random, this.newCandidates) : undefined;
    if (!shape) return [];
    this.newCandidateQuota--;
    return [shape];
  }

  /** Never adds a third equal piece. */
  private drawBeside(tray: readonly CandidateData[], maxBigCandidate: number): CandidateData {
    for (let draws = 0; draws < maxDraws; draws++) {
      const shape = this.genRandomCandidateData();
      const isThirdAlike = tray.length === traySize - 1 && tray.every((piece) => piece.equals(shape));
      if (!isThirdAlike && !isOneTooBig(shape, tray, maxBigCandidate)) return shape;
    }
    return singleCell;
  }

  /** Replaces pieces that fit nowhere until enough of the tray fits. */
  private checkCandidateData(
    tray: CandidateData[],
    { cells, maxBigCandidate, randomFillLimit, forceCanFill }: TrayRequest,
  ): CandidateData[] {
    const fits = (shape: CandidateData) => getMatched(cells, shape, 1).length > 0;
    const replace = (misfit: CandidateData, others: readonly CandidateData[]) => {
      const suits = (shape: CandidateData) => fits(shape) && !isOneTooBig(shape, others, maxBigCandidate);
      const shape =
        (randomFillLimit !== undefined && this.drawFromBoard(misfit, suits)) || this.drawFitting(suits);
      if (shape !== misfit) this.replaced = [...this.replaced, `${misfit}->${shape}`];
      return shape;
    };

    let missing = (randomFillLimit ?? (forceCanFill ? 2 : 1)) - tray.filter(fits).length;
    if (missing <= 0) return tray;
    for (const [place, piece] of tray.entries()) {
      if (fits(piece) || missing-- <= 0) continue;
      tray[place] = replace(piece, tray.toSpliced(place, 1));
    }
    return shuffled(this.random, tray);
  }

  /** Draws from the families that fit the board. A piece that only needs a rotation stays. */
  private drawFromBoard(misfit: CandidateData, suits: (shape: CandidateData) => boolean) {
    const families = this.families.filter(({ values }) => values.some(suits));
    return families.some(({ values }) => values.includes(misfit))
      ? misfit
      : new DrawLine(families).draw(this.random);
  }

  private drawFitting(suits: (shape: CandidateData) => boolean): CandidateData {
    for (let draws = 0; draws < fitDraws; draws++) {
      const shape = this.genRandomCandidateData();
      if (suits(shape)) return shape;
    }
    return singleCell;
  }
}

const isOneTooBig = (
  shape: CandidateData,
  tray: readonly CandidateData[],
  maxBigCandidate: number,
): boolean =>
  shape.isBigCandidate() && tray.filter((piece) => piece.isBigCandidate()).length >= maxBigCandidate;
