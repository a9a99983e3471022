/*
 * Builds sets of two or three placements around a line that no single piece of the pair completes,
 * working on bit masks of the empty cells. One search of the board supplies the raw material:
 * pairs come first, then a third piece is sought in falling order of preference. Without a pair, a
 * chain of two single pieces is tried instead, and if that fails too, the result is undefined.
 */
import { type Random, randomItem, shuffled } from "../../base/random";
import { boardSize } from "./board-cells";
import type { CandidateData } from "./candidate-data";
import type { Strategy } from "./generator-puzzle-counter";
import { type LineGaps, wipeLines } from "./line-gaps";
import { type Placement, placementsOn } from "./placement";
import { searchWholeBoard, type WholeBoardResult } from "./whole-board-search";

/** Pieces that work together on the current board. */
interface CombinedResult {
  /**
   * The caller feeds this to its stage counter, where "combine" adds 10 to the amount,
   * "combine-single" 5 and "combine-wipe" nothing.
   */
  readonly strategy: Strategy;
  readonly placements: readonly Placement[];
}

type Pair = readonly [Placement, Placement];

/**
 * Checked only between groups, so one group can push the total past it: three pairs plus five from
 * the next group make eight.
 */
const enoughPairs = 4;

/** Finds two pieces that only complete a line together, and a third that ideally fits only after that. */
export function genCombinedBlocks(
  gaps: LineGaps,
  shapes: readonly CandidateData[],
  random: Random,
  holderPiece?: CandidateData,
): CombinedResult | undefined {
  const search = searchWholeBoard(gaps, shapes);
  const groups = shuffled(random, search.quietGroups);
  const pairs = findPairs(gaps, groups, random);
  const pair = pairs[0];
  if (!pair) return genCombinedSingleBlocks(gaps, search);

  const unplaceable = shuffled(random, search.unplaceable);
  // If the holder slot has a 3×3 square, a second one is only dealt when nothing else works.
  const wanted = holderPiece?.isBigCandidate()
    ? unplaceable.filter((shape) => !shape.isBigCandidate())
    : unplaceable;
  const triple = findTriple(gaps, pairs, wanted) ?? findTriple(gaps, pairs, unplaceable);
  if (triple) return { strategy: "combine", placements: triple };

  // Lines stay unwiped here, so the third piece must fit beside both others and doesn't depend on
  // the wipe.
  const besidePair = fillInAll(gaps, pair);
  const third = groups.flat().find((placement) => placement.fits(besidePair));
  if (third) return { strategy: "combine-place", placements: [...pair, third] };

  const wiping = randomItem(random, search.wipeMatches);
  if (wiping) return { strategy: "combine-wipe", placements: [...pair, wiping] };

  return { strategy: "combine-random", placements: pair };
}

function findPairs(
  gaps: LineGaps,
  groups: readonly (readonly Placement[])[],
  random: Random,
): readonly Pair[] {
  const byCover = new Map<number, Placement[]>();
  for (const placement of groups.flat()) {
    for (const { line, cells } of placement.covers) {
      const key = coverKey(line, cells);
      const others = byCover.get(key);
      if (others) others.push(placement);
      else byCover.set(key, [placement]);
    }
  }

  const findPartner = (first: Placement): Placement | undefined => {
    const left = first.fillIn(gaps);
    // A partner must cover exactly the rest of a shared line: if row 3 has gap 31 and the first
    // piece takes 7 of it, 24 is left, and the key looked up is 3 * 1024 + 24 = 3096.
    const partners = first.covers
      .flatMap(({ line }) => byCover.get(coverKey(line, left[line] ?? 0)) ?? [])
      .filter((placement) => placement.shape !== first.shape && placement.fits(left));
    // Drawing the shape first keeps one with many placements from being favoured over one with
    // few.
    const shape = randomItem(random, [...new Set(partners.map((partner) => partner.shape))]);
    return randomItem(
      random,
      partners.filter((partner) => partner.shape === shape),
    );
  };

  const pairs: Pair[] = [];
  for (const group of groups) {
    if (pairs.length >= enoughPairs) break;
    for (const first of shuffled(random, group)) {
      const partner = findPartner(first);
      if (partner) pairs.push([first, partner]);
    }
  }
  return pairs;
}

function findTriple(
  gaps: LineGaps,
  pairs: readonly Pair[],
  shapes: readonly CandidateData[],
): readonly Placement[] | undefined {
  for (const pair of pairs) {
    const third = firstOf(wipeLines(fillInAll(gaps, pair)), shapes);
    if (third) return [...pair, third];
  }
  return undefined;
}

/** Finds one piece that completes a line, and another that fits only then and completes another line. */
function genCombinedSingleBlocks(gaps: LineGaps, search: WholeBoardResult): CombinedResult | undefined {
  for (const first of search.wipeMatches) {
    // The lines filled by the first piece are emptied before the second is tried, and the second
    // must complete a line on that new board.
    const wiped = wipeLines(first.fillIn(gaps));
    const second = firstOf(wiped, search.unplaceable, (placement) => placement.completesLine(wiped));
    if (second) return { strategy: "combine-single", placements: [first, second] };
  }
  return undefined;
}

function firstOf(
  gaps: LineGaps,
  shapes: readonly CandidateData[],
  isWanted: (placement: Placement) => boolean = () => true,
): Placement | undefined {
  for (const shape of shapes) {
    const placement = placementsOn(gaps, shape).find(isWanted);
    if (placement) return placement;
  }
  return undefined;
}

/**
 * The cells of a line need ten bits, so shifting by boardSize keeps the keys of different lines
 * apart.
 */
const coverKey = (line: number, cells: number): number => (line << boardSize) | cells;

const fillInAll = (gaps: LineGaps, placements: readonly Placement[]): LineGaps =>
  placements.reduce((left, placement) => placement.fillIn(left), gaps);
