import { longestList } from "../backend/network-helper";
import type { RankData } from "../backend/records";
import { LevelInfo } from "../player/level-info";

/** One row of a leaderboard. */
export interface RankingUserData {
  readonly uid: string;
  readonly userName: string;
  /** The avatar's key. */
  readonly userIcon: string;
  readonly countryCode: string;
  readonly levelInfo: LevelInfo;
  readonly score: number;
  /** 1 is the best. */
  readonly ranking: number;
}

export const fromRankData = ({ uid, info, score, rank }: RankData): RankingUserData => ({
  uid,
  userName: info?.name ?? "",
  userIcon: info?.avt ?? "",
  countryCode: info?.cc ?? "",
  levelInfo: new LevelInfo({ doubleLevel: info?.lInfo.level, cups: info?.lInfo.cups }),
  score,
  ranking: rank,
});

/**
 * Returns the rows including the player's own, placed by its score. A player without a score isn't listed. `goesOn`
 * means that there are more players below these rows.
 */
export function updateMyRanking(
  rows: readonly RankingUserData[],
  own: Omit<RankingUserData, "ranking">,
  goesOn = rows.length >= longestList,
): readonly RankingUserData[] {
  const [first] = rows;
  if (!first || own.score <= 0) return rows;
  // The server knows the exact rank of this score.
  if (rows.some(({ uid, score }) => uid === own.uid && score === own.score)) {
    return rows.map((row) => (row.uid === own.uid ? { ...own, ranking: row.ranking } : row));
  }
  const others = rows.filter(({ uid }) => uid !== own.uid);
  const placed = [...others, { ...own, ranking: 0 }]
    .sort((a, b) => b.score - a.score)
    .map((row, index) => ({ ...row, ranking: first.ranking + index }));

  // Below the list, ranks are unknown: estimate the player's from the distance to the last listed score.
  const above = placed.at(-2);
  const last = placed.at(-1);
  if (!goesOn || !above || last?.uid !== own.uid || above.score === own.score) return placed;
  const ranking = Math.trunc((above.score * above.ranking) / own.score);
  return [...placed.slice(0, -1), { ...last, ranking }];
}
