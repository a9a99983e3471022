import type { BAActivity, BALevel } from "../../src/activity/rules/activity";
import { guideActivityId } from "../../src/activity/rules/activity";
import { type Random, randomInt, randomItem, seededRandom, shuffled } from "../../src/base/random";
import { playLevel } from "./play-level";
import { startBoardWith } from "./start-boards";

/** How players fared with a level, in per cent of their games. */
export interface Difficulty {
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

/** The share of all places that a player thinks of. */
const attention = { patient: 1, casual: 0.5, careless: 0 };

const items = [1, 2, 3, 4, 5, 6, 7, 8, 9];

/** Every activity is drawn by its own number, and comes out the same each time. */
export function designActivity(
  id: string,
  jigsaws: readonly Jigsaw[],
): { activity: BAActivity; levels: DesignedLevel[] } {
  const random = seededRandom(1000 * Number(id));
  const { first, last } = id === guideActivityId ? guideEase : ease;
  const levels: DesignedLevel[] = [];
  const groupIndices: number[] = [];
  for (const kinds of groups) {
    groupIndices.push(levels.length);
    for (const type of levels.length === 0 ? kinds : shuffled(random, kinds)) {
      const way = levels.length / (levelCount - 1);
      const levelId = `${id}_${levels.length + 1}`;
      levels.push(
        type === "jigsaw"
          ? { level: { type, levelId: jigsawFor(way, jigsaws, random), board: {} } }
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
  const faultOf = ({ level, difficulty: { casual, patient, careless } }: ReturnType<typeof tryLevel>) => {
    const fewest = Math.min(4, ...(level.collections ?? []).map(({ total }) => total));
    return (
      Math.abs(casual - wanted) +
      5 * Math.max(0, 92 - patient) +
      Math.max(0, careless - 75) +
      4 * (4 - fewest)
    );
  };
  const tries = [tryLevel(level, way, wanted, random)];
  while (tries.length < 5 && tries.every((tried) => faultOf(tried) > 8)) {
    tries.push(tryLevel(level, way, wanted, random));
  }
  return tries.reduce((best, tried) => (faultOf(tried) < faultOf(best) ? tried : best));
}

/** Asks for what the wanted share of casual players reaches. */
function tryLevel(
  level: Pick<BALevel, "type" | "levelId">,
  way: number,
  wanted: number,
  random: Random,
): Required<DesignedLevel> {
  const kinds =
    level.type === "score"
      ? []
      : shuffled(random, items).slice(0, 1 + randomInt(random, 1 + Math.ceil(2 * way)));
  const board = startBoardWith(kinds, 12 + Math.round(26 * way), random);
  const asking = (goals: readonly number[]): BALevel =>
    level.type === "score"
      ? { ...level, board, score: 10 * Math.ceil((goals[0] ?? 0) / 10) }
      : { ...level, board, collections: kinds.map((id, at) => ({ id, total: Math.ceil(goals[at] ?? 0) })) };

  const reached = gamesOf((seed) => {
    const most = level.type === "score" ? [1500] : kinds.map(() => 40);
    const { engine, remaining } = playLevel(asking(most), attention.casual, seed);
    return level.type === "score" ? [engine.score] : kinds.map((id) => 40 - (remaining.get(id) ?? 0));
  });
  const usual = (reached[0] ?? []).map((_, at) => average(reached.map((counts) => counts[at] ?? 0)));
  const shareOf = (goals: readonly number[]) =>
    average(reached.map((counts) => (counts.every((count, at) => count >= (goals[at] ?? 0)) ? 100 : 0)));
  let goals = usual.map((count) => 2 * count);
  while (shareOf(goals) < wanted && Math.max(...goals) > 1) goals = goals.map((goal) => 0.95 * goal);
  const designed = asking(goals);
  return { level: designed, difficulty: measure(designed) };
}

const gamesOf = <T>(play: (seed: number) => T, count = 150): T[] =>
  Array.from({ length: count }, (_, seed) => play(seed));

const average = (values: readonly number[]): number =>
  values.reduce((sum, value) => sum + value, 0) / values.length;

function measure(level: BALevel): Difficulty {
  const play = (player: keyof typeof attention, count: number) => {
    const played = gamesOf((game) => playLevel(level, attention[player], 1000 + game), count);
    const won = played.filter(({ progress }) => progress >= 1);
    const drops = won.map(({ engine }) => engine.step).sort((a, b) => a - b);
    return { share: Math.round((100 * won.length) / count), drops: drops[Math.floor(drops.length / 2)] ?? 0 };
  };
  const casual = play("casual", 200);
  return {
    patient: play("patient", 60).share,
    casual: casual.share,
    careless: play("careless", 60).share,
    drops: casual.drops,
  };
}
