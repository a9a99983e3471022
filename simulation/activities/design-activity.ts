import type { BAActivity, BALevel } from "../../src/activity/rules/activity";
import { guideActivityId } from "../../src/activity/rules/activity";
import { type Random, randomInt, randomItem, seededRandom, shuffled } from "../../src/base/random";
import { playLevel } from "./play-level";
import { startBoardWith } from "./start-boards";

/** Shares of games that players win, in per cent. */
interface Difficulty {
  /** Players who notice every possible place. */
  readonly patient: number;
  /** Players who miss half of them. */
  readonly casual: number;
  /** Players who place pieces anywhere. */
  readonly careless: number;
  /** The median number of pieces that a casual winner places. */
  readonly drops: number;
}

export interface DesignedLevel {
  readonly level: BALevel;
  /** Jigsaw levels can't be lost. */
  readonly difficulty?: Difficulty;
}

export interface Jigsaw {
  readonly id: string;
  readonly pieces: number;
}

type Kind = BALevel["type"];

/** The kinds of levels in each group, which are shuffled. */
const groups: readonly (readonly Kind[])[] = [
  ["score", "collection", "jigsaw", "collection"],
  ["score", "collection", "jigsaw", "score", "collection"],
  ["score", "collection", "jigsaw", "collection", "jigsaw", "score"],
];

const levelCount = groups.flat().length;

/** The share of casual players, in per cent, who should win the first and the last level at the first try. */
const ease = { first: 96, last: 62 };
/** Easier, for new players. */
const guideEase = { first: 98, last: 88 };

/** New players see these pictures in the jigsaw on the same days, so the guide's levels skip them. */
const firstPictures = 25;

/** The number of pieces that casual winners should need. The first level is the shortest. */
const lengths = { shortest: 10, first: 12, longest: 30 };

/** Fewer items would be too easy to collect. */
const fewestItems = 3;

/** The share of possible places that each player notices. */
const attention = { patient: 1, casual: 0.5, careless: 0 };

const items = [1, 2, 3, 4, 5, 6, 7, 8, 9];

/** An activity's number is its random seed, so the result is the same each time. */
export function designActivity(
  id: string,
  /** Pictures first, in the jigsaw's order. */
  jigsaws: readonly Jigsaw[],
): { activity: BAActivity; levels: DesignedLevel[] } {
  const random = seededRandom(1000 * Number(id));
  const isGuide = id === guideActivityId;
  const { first, last } = isGuide ? guideEase : ease;
  const unseen = isGuide ? jigsaws.slice(firstPictures) : jigsaws;
  const levels: DesignedLevel[] = [];
  const groupIndices: number[] = [];
  for (const kinds of groups) {
    groupIndices.push(levels.length);
    for (const type of levels.length === 0 ? kinds : shuffled(random, kinds)) {
      const progress = levels.length / (levelCount - 1);
      const levelId = `${id}_${levels.length + 1}`;
      const unused = unseen.filter(({ id }) => levels.every(({ level }) => level.levelId !== id));
      levels.push(
        type === "jigsaw"
          ? { level: { type, levelId: jigsawFor(progress, unused, random), board: {} } }
          : designLevel({ type, levelId }, progress, first + (last - first) * progress, random),
      );
    }
  }
  return { activity: { id, groupIndices, levels: levels.map(({ level }) => level) }, levels };
}

/** Chooses levels with five pieces at first, and with eight at the end. */
function jigsawFor(progress: number, jigsaws: readonly Jigsaw[], random: Random): string {
  const wanted = 5 + Math.round(3 * progress);
  const fitting = jigsaws.filter(({ pieces }) => Math.abs(pieces - wanted) <= 1);
  return randomItem(random, fitting)?.id ?? "jigsaw_1";
}

/** Not every board allows the wanted difficulty, so this takes the best of a few. */
function designLevel(...[level, progress, wanted, random]: Parameters<typeof tryLevel>): DesignedLevel {
  const faultOf = ({ difficulty: { casual, patient, drops } }: ReturnType<typeof tryLevel>) =>
    Math.abs(casual - wanted) + 5 * Math.max(0, 92 - patient) + 5 * Math.max(0, lengths.shortest - drops);
  const tries = [tryLevel(level, progress, wanted, random)];
  while (tries.length < 5 && tries.every((tried) => faultOf(tried) > 8)) {
    tries.push(tryLevel(level, progress, wanted, random));
  }
  return tries.reduce((best, tried) => (faultOf(tried) < faultOf(best) ? tried : best));
}

/** Sets the highest goal that the wanted share of casual players reaches in time. */
function tryLevel(
  level: Pick<BALevel, "type" | "levelId">,
  progress: number,
  wanted: number,
  random: Random,
): Required<DesignedLevel> {
  const isScore = level.type === "score";
  const kinds = isScore
    ? []
    : shuffled(random, items).slice(0, 1 + randomInt(random, 1 + Math.ceil(2 * progress)));
  const board = startBoardWith(kinds, 12 + Math.round(26 * progress), random);
  const asking = (goals: readonly number[]): BALevel =>
    isScore
      ? { ...level, board, score: goals[0] ?? 0 }
      : { ...level, board, collections: kinds.map((id, at) => ({ id, total: goals[at] ?? 0 })) };

  const tooMuch = asking(isScore ? [1500] : kinds.map(() => 40));
  const games = gamesOf((seed) => followCasual(tooMuch, seed));
  const isFair = (goals: readonly number[]) => {
    const drops = games
      .map((counts) => counts.findIndex((reached) => reached.every((count, at) => count >= (goals[at] ?? 0))))
      .filter((drop) => drop >= 0);
    const most = progress === 0 ? lengths.first : lengths.longest;
    return 100 * drops.length >= wanted * games.length && median(drops) <= most;
  };
  const ends = games.map((counts) => counts.at(-1) ?? []);
  const usual = (ends[0] ?? []).map((_, at) => average(ends.map((reached) => reached[at] ?? 0)));
  const goalsAt = (share: number) =>
    usual.map((count) =>
      isScore ? 10 * Math.ceil((share * count) / 10) : Math.max(fewestItems, Math.ceil(share * count)),
    );
  let share = 2;
  while (share > 0.05 && !isFair(goalsAt(share))) share *= 0.95;
  const designed = asking(goalsAt(share));
  return { level: designed, difficulty: measure(designed) };
}

/** A casual player's progress before the first drop and after each. */
function followCasual(level: BALevel, seed: number): number[][] {
  const counts: number[][] = [];
  playLevel(level, attention.casual, seed, ({ engine, remaining }) => {
    const { collections } = level;
    counts.push(collections?.map(({ id, total }) => total - (remaining.get(id) ?? 0)) ?? [engine.score]);
  });
  return counts;
}

const gamesOf = <T>(play: (seed: number) => T, count = 150): T[] =>
  Array.from({ length: count }, (_, seed) => play(seed));

const average = (values: readonly number[]): number =>
  values.reduce((sum, value) => sum + value, 0) / values.length;

const median = (values: readonly number[]): number =>
  [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;

function measure(level: BALevel): Difficulty {
  const play = (player: keyof typeof attention, count: number) => {
    const played = gamesOf((game) => playLevel(level, attention[player], 1000 + game), count);
    const won = played.filter(({ progress }) => progress >= 1);
    const drops = median(won.map(({ engine }) => engine.step));
    return { share: Math.round((100 * won.length) / count), drops };
  };
  const casual = play("casual", 200);
  return {
    patient: play("patient", 60).share,
    casual: casual.share,
    careless: play("careless", 60).share,
    drops: casual.drops,
  };
}
