import type { BAActivity, BALevel } from "../../src/activity/rules/activity";
import { guideActivityId } from "../../src/activity/rules/activity";
import { type Random, randomInt, randomItem, seededRandom, shuffled } from "../../src/base/random";
import { playLevel } from "./play-level";
import { startBoardWith } from "./start-boards";

/** How players fared with a level, in per cent of their games. */
interface Difficulty {
  /** Who sees every place that matters. */
  readonly patient: number;
  /** Who misses half of them. */
  readonly casual: number;
  /** Who lays pieces anywhere. */
  readonly careless: number;
  /** How many pieces a casual winner lays. */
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

/** The levels of each group, in any order. */
const groups: readonly (readonly Kind[])[] = [
  ["score", "collection", "jigsaw", "collection"],
  ["score", "collection", "jigsaw", "score", "collection"],
  ["score", "collection", "jigsaw", "collection", "jigsaw", "score"],
];

const levelCount = groups.flat().length;

/** So many of a hundred casual players win the first level at once, and the last one. */
const ease = { first: 96, last: 62 };
/** New players have an easier time. */
const guideEase = { first: 98, last: 88 };

/** Of the jigsaw's pictures. New players meet these there in the same days. */
const firstPictures = 25;

/** So many pieces a casual winner lays. The first goal is the nearest one. */
const lengths = { shortest: 10, first: 12, longest: 30 };

/** Less of an item is no goal. */
const fewestItems = 3;

/** The share of all places that a player thinks of. */
const attention = { patient: 1, casual: 0.5, careless: 0 };

const items = [1, 2, 3, 4, 5, 6, 7, 8, 9];

/** Every activity is drawn by its own number, and comes out the same each time. */
export function designActivity(
  id: string,
  /** The pictures come first, in the order in which the jigsaw shows them. */
  jigsaws: readonly Jigsaw[],
): { activity: BAActivity; levels: DesignedLevel[] } {
  const random = seededRandom(1000 * Number(id));
  const isGuide = id === guideActivityId;
  const { first, last } = isGuide ? guideEase : ease;
  const news = isGuide ? jigsaws.slice(firstPictures) : jigsaws;
  const levels: DesignedLevel[] = [];
  const groupIndices: number[] = [];
  for (const kinds of groups) {
    groupIndices.push(levels.length);
    for (const type of levels.length === 0 ? kinds : shuffled(random, kinds)) {
      const way = levels.length / (levelCount - 1);
      const levelId = `${id}_${levels.length + 1}`;
      const unused = news.filter(({ id }) => levels.every(({ level }) => level.levelId !== id));
      levels.push(
        type === "jigsaw"
          ? { level: { type, levelId: jigsawFor(way, unused, random), board: {} } }
          : designLevel({ type, levelId }, way, first + (last - first) * way, random),
      );
    }
  }
  return { activity: { id, groupIndices, levels: levels.map(({ level }) => level) }, levels };
}

/** From five pieces to eight. */
function jigsawFor(way: number, jigsaws: readonly Jigsaw[], random: Random): string {
  const wanted = 5 + Math.round(3 * way);
  const fitting = jigsaws.filter(({ pieces }) => Math.abs(pieces - wanted) <= 1);
  return randomItem(random, fitting)?.id ?? "jigsaw_1";
}

/** Some boards don't lend themselves to what is wanted: the best of a few counts. */
function designLevel(...[level, way, wanted, random]: Parameters<typeof tryLevel>): DesignedLevel {
  const faultOf = ({ difficulty: { casual, patient, drops } }: ReturnType<typeof tryLevel>) =>
    Math.abs(casual - wanted) + 5 * Math.max(0, 92 - patient) + 5 * Math.max(0, lengths.shortest - drops);
  const tries = [tryLevel(level, way, wanted, random)];
  while (tries.length < 5 && tries.every((tried) => faultOf(tried) > 8)) {
    tries.push(tryLevel(level, way, wanted, random));
  }
  return tries.reduce((best, tried) => (faultOf(tried) < faultOf(best) ? tried : best));
}

/** Asks for as much as the wanted share of casual players reaches, and reaches soon enough. */
function tryLevel(
  level: Pick<BALevel, "type" | "levelId">,
  way: number,
  wanted: number,
  random: Random,
): Required<DesignedLevel> {
  const isScore = level.type === "score";
  const kinds = isScore
    ? []
    : shuffled(random, items).slice(0, 1 + randomInt(random, 1 + Math.ceil(2 * way)));
  const board = startBoardWith(kinds, 12 + Math.round(26 * way), random);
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
    const most = way === 0 ? lengths.first : lengths.longest;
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

/** What a casual player has reached before the first drop, and after each. */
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
