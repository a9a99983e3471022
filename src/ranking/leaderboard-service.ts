import { number, object, record, string } from "valibot";
import { countryLeaderboards, type LeaderboardIds, worldLeaderboards } from "../backend/leaderboard-ids";
import type { NetworkHelper } from "../backend/network-helper";
import type { Clock } from "../base/clock";
import type { SettingStore } from "../config/setting-store";
import type { EndlessHistory } from "../player/endless-history";
import type { FirestoreUser } from "../player/firestore-user";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { storedKey } from "../storage/stored-key";
import { fromRankData, type RankingUserData } from "./ranking-user-data";

/** Of the whole world, or of the player's country. */
export type RankingType = "world" | "local";
export type RankingCategory = "all" | "month" | "week";

type RankingData = Readonly<Record<RankingCategory, readonly RankingUserData[]>>;
/** The best players, as downloaded. */
export type RankingEndless = Readonly<Record<RankingType, RankingData>>;

/** What the server has accepted last, of which account. */
const lastUpload = storedKey(
  "last_firestore_user",
  object({ uid: string(), userName: string(), userIcon: string(), scores: record(string(), number()) }),
);

interface LeaderboardServices {
  readonly network: Pick<NetworkHelper, "getRankList" | "getUserCount" | "uploadScore">;
  readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">;
  readonly settings: Pick<SettingStore, "isDebug">;
  readonly clock: Pick<Clock, "now">;
  /** Two small letters, or none where the device doesn't tell. */
  readonly country: string;
}

/** From here on a country is large enough to be a player's first look. */
const largeCountry = 10_000;

export class LeaderboardService {
  constructor(private readonly services: LeaderboardServices) {}

  async getDefaultType(): Promise<RankingType> {
    const { country, network } = this.services;
    if (!country) return "world";
    const { all } = countryLeaderboards(0, country);
    return ((await network.getUserCount([all]))[all] ?? 0) > largeCountry ? "local" : "world";
  }

  /**
   * Brings the boards up to the player's record: bests that they don't have yet, or else a new name or face. What
   * fails now is sent with the next call.
   */
  async updateUser(user: FirestoreUser, { highest, month, week }: EndlessHistory): Promise<void> {
    const { network, preferences, settings, country } = this.services;
    const { uid, userName, userIcon } = user;
    const stored = await preferences.read(lastUpload);
    const last = stored?.uid === uid ? stored : undefined;
    const boards = this.boards();
    const bests = [
      ...boards.map(({ all }) => [all, highest.score] as const),
      ...boards.map((ids) => [ids.month, month.score] as const),
      ...boards.map((ids) => [ids.week, week.score] as const),
    ];
    const better = bests.filter(([board, score]) => score > (last?.scores[board] ?? 0));
    const delta = better.length === 0;
    // Nobody sees the profile of a player without a score.
    if (delta && (!last || (last.userName === userName && last.userIcon === userIcon))) return;

    const unchanged = boards.flatMap(({ all, week, month }) => [all, week, month].map((board) => [board, 0]));
    const info = {
      name: userName,
      cc: country,
      avt: userIcon,
      attr: settings.isDebug ? 10 : 0,
      ver: "1",
      lInfo: user.levelInfo.toJSON(),
    };
    await network.uploadScore({ scores: Object.fromEntries(delta ? unchanged : better), delta, info });
    await preferences.write(lastUpload, { uid, userName, userIcon, scores: Object.fromEntries(bests) });
  }

  /** The top hundred of all boards of today. */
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

  /** Those of the world, and of the player's country if they have one. */
  private boards(): [world: LeaderboardIds, ...local: LeaderboardIds[]] {
    const { clock, country } = this.services;
    const now = clock.now();
    return [worldLeaderboards(now), ...(country ? [countryLeaderboards(now, country)] : [])];
  }
}
