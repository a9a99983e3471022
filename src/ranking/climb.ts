import { generateUserName } from "../base/generate-user-name";
import { lerp } from "../base/numbers";
import { type Random, shuffled } from "../base/random";
import { LevelInfo } from "../player/level-info";
import type { RankingEndless } from "./leaderboard-service";
import { type RankingUserData, updateMyRanking } from "./ranking-user-data";

type Rows = readonly RankingUserData[];

/** The same rows before and after a game: only the player's own has moved. */
export interface Climb {
  readonly uid: string;
  readonly before: Rows;
  readonly after: Rows;
}

const rivalCount = 20;

/**
 * Plans how a new best moves the player up the world's leaderboard. A player far below the listed ones climbs past
 * made-up rivals with scores like their own, and with names of real players. Returns `undefined` if there is no list
 * to climb.
 */
export function planClimb(
  { world: { all, month, week } }: RankingEndless,
  own: Omit<RankingUserData, "ranking" | "score">,
  scores: { readonly before: number; readonly after: number },
  random: Random,
): Climb | undefined {
  if (scores.before <= 0 || scores.after <= scores.before) return undefined;
  const { uid } = own;
  const placed = updateMyRanking(all, { ...own, score: scores.after });
  if (placed.length <= 3) return undefined;

  const climb = (rows: Rows, from: number, goesOn?: boolean): Climb => {
    const before = updateMyRanking(rows, { ...own, score: from }, goesOn);
    return { uid, before, after: updateMyRanking(before, { ...own, score: scores.after }) };
  };
  if (all.some((row) => row.uid !== uid && row.score <= scores.after)) return climb(placed, scores.before);

  const names = new Map([...week, ...month, ...all].map((row) => [row.uid, row.userName]));
  names.delete(uid);
  const chosen = shuffled(random, names.values());
  const ranking = placed.find((row) => row.uid === uid)?.ranking ?? 1;
  const rivals = Array.from({ length: rivalCount }, (_, index) => ({
    uid: `TT-${index}`,
    userName: chosen[index] ?? generateUserName(random),
    userIcon: `avatar_${index % 4}.webp`,
    countryCode: own.countryCode,
    levelInfo: new LevelInfo(),
    // A third of them are so close that they are only passed at the end of the climb.
    score: Math.min(scores.after - 1, Math.floor(lerp(scores.after / 2, scores.after, 1.5 * random()))),
    ranking,
  }));
  return climb(rivals, Math.max(Math.floor(scores.after / 4), 1), true);
}
