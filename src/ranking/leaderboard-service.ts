import { countryLeaderboards, type LeaderboardIds, worldLeaderboards } from "../backend/leaderboard-ids";
import type { NetworkHelper } from "../backend/network-helper";
import type { Clock } from "../base/clock";
import type { SettingStore } from "../config/setting-store";
import type { EndlessHistory } from "../player/endless-history";
import type { FirestoreUser } from "../player/firestore-user";
import { fromRankData, type RankingUserData } from "./ranking-user-data";

/** Worldwide, or of the player's country. */
export type RankingType = "world" | "local";
export type RankingCategory = "all" | "month" | "week";

type RankingData = Readonly<Record<RankingCategory, readonly RankingUserData[]>>;
/** The best players, as downloaded. */
export type RankingEndless = Readonly<Record<RankingType, RankingData>>;

interface LeaderboardServices {
  readonly network: Pick<NetworkHelper, "getRankList" | "getUserCount" | "uploadScore">;
  readonly settings: Pick<SettingStore, "isDebug">;
  readonly clock: Pick<Clock, "now">;
  /** Two lower-case letters, or empty if the device doesn't report a country. */
  readonly country: string;
}

/** Countries with more players than this are shown first. */
const largeCountry = 10_000;

export class LeaderboardService {
  /**
   * The player's scores on the server, and the profile and boards that they were returned for. Not kept between runs:
   * a server that was restored from a backup has lost some.
   */
  private standings: { readonly introduced: string; readonly scores: Readonly<Record<string, number>> } = {
    introduced: "",
    scores: {},
  };

  constructor(private readonly services: LeaderboardServices) {}

  async getDefaultType(): Promise<RankingType> {
    const { country, network } = this.services;
    if (!country) return "world";
    const { all } = countryLeaderboards(0, country);
    return ((await network.getUserCount([all]))[all] ?? 0) > largeCountry ? "local" : "world";
  }

  /** Sends what the server lacks: a new name or avatar, and better scores. After a failure, the next call sends it. */
  async updateUser(user: FirestoreUser, { highest, month, week }: EndlessHistory): Promise<void> {
    const boards = this.boards();
    const bests = [
      ...boards.map(({ all }) => [all, highest.score] as const),
      ...boards.map((ids) => [ids.month, month.score] as const),
      ...boards.map((ids) => [ids.week, week.score] as const),
    ];
    // Nobody sees the profile of a player without a score.
    if (bests.every(([, score]) => score === 0)) return;

    const { uid, userName, userIcon } = user;
    const introduced = JSON.stringify([uid, userName, userIcon, boards]);
    if (this.standings.introduced !== introduced) {
      const unchanged = boards.flatMap(({ all, week, month }) =>
        [all, week, month].map((board) => [board, 0]),
      );
      const answer = await this.upload(user, Object.fromEntries(unchanged), true);
      const scores = Object.entries(answer).map(([board, { score }]) => [board, score]);
      this.standings = { introduced, scores: Object.fromEntries(scores) };
    }
    const { scores } = this.standings;
    // If the server doesn't know the board, the device's date is wrong.
    const better = Object.fromEntries(bests.filter(([board, score]) => score > (scores[board] ?? score)));
    if (Object.keys(better).length === 0) return;
    await this.upload(user, better, false);
    this.standings = { introduced, scores: { ...scores, ...better } };
  }

  private upload(user: FirestoreUser, scores: Record<string, number>, delta: boolean) {
    const { network, settings, country } = this.services;
    const info = {
      name: user.userName,
      cc: country,
      avt: user.userIcon,
      attr: settings.isDebug ? 10 : 0,
      ver: "1",
      lInfo: user.levelInfo.toJSON(),
    };
    return network.uploadScore({ scores, delta, info });
  }

  /** The top hundred players of all of today's boards. */
  async getEndlessRankings(): Promise<RankingEndless> {
    const [world, local] = this.boards();
    const boards = [
      world.all,
      world.month,
      world.week,
      ...(local ? [local.month, local.week, local.all] : []),
    ];
    const lists = await this.services.network.getRankList(boards);
    const rowsOf = (board = "") => lists[board]?.map(fromRankData) ?? [];
    const read = (ids?: LeaderboardIds): RankingData => ({
      all: rowsOf(ids?.all),
      month: rowsOf(ids?.month),
      week: rowsOf(ids?.week),
    });
    return { world: read(world), local: read(local) };
  }

  /** The worldwide boards, and those of the player's country if it is known. */
  private boards(): [world: LeaderboardIds, ...local: LeaderboardIds[]] {
    const { clock, country } = this.services;
    const now = clock.now();
    return [worldLeaderboards(now), ...(country ? [countryLeaderboards(now, country)] : [])];
  }
}
