import { action, computed, observable, observableRef, reaction } from "mobx";
import type { UserStore } from "../backend/user-store";
import type { Cancel, Clock } from "../base/clock";
import type { ReportError } from "../base/report-error";
import type { AppLifecycle } from "../device/app-lifecycle";
import type { FirestoreUser } from "../player/firestore-user";
import type { RankingStore } from "../player/ranking-store";
import { Log } from "../reporting/log";
import type { LeaderboardService, RankingCategory, RankingEndless, RankingType } from "./leaderboard-service";
import { type RankingUserData, updateMyRanking } from "./ranking-user-data";

interface LeaderboardStoreServices {
  readonly service: Pick<LeaderboardService, "getDefaultType" | "getEndlessRankings" | "updateUser">;
  readonly users: Pick<UserStore, "init" | "userInfo">;
  readonly ranking: Pick<RankingStore, "user" | "endlessHistory" | "joinAccount">;
  readonly app: Pick<AppLifecycle, "state">;
  readonly clock: Clock;
  readonly country: string;
  readonly reportError: ReportError;
}

/** In milliseconds. */
const nextTry = 300_000;
const staleAfter = 60_000;
/** In milliseconds: the frames in which a game ends are busy enough. */
const calm = 700;

const tag = "Ranking";

const none = { all: [], month: [], week: [] };

/**
 * The leaderboards as shown to the player. Every change of the player's record is sent to the server as soon as
 * possible. Without a server, the lists stay as they are.
 */
export class LeaderboardStore {
  /** As downloaded. */
  @observableRef accessor rankingEndless: RankingEndless = { world: none, local: none };
  @observable accessor rankingType: RankingType = "world";
  @observable accessor rankingCategory: RankingCategory = "all";
  /** Whether the last call failed. */
  @observable accessor isOutOfReach = false;
  /** Whether a list has been chosen, by the player or by the size of their country. */
  private hasType = false;
  private syncing: Promise<void> | undefined;
  private isBehind = false;
  /** The record that the last call has sent. */
  private sent: FirestoreUser | undefined;
  private syncedAt = Number.NEGATIVE_INFINITY;
  private cancelNextTry: Cancel = () => {};

  constructor(private readonly services: LeaderboardStoreServices) {
    const { ranking, app } = services;
    reaction(
      () => ranking.user,
      (user) => user && user !== this.sent && this.sync(),
      { fireImmediately: true, delay: calm },
    );
    reaction(
      () => app.state === "resumed",
      (isResumed) => isResumed && this.refresh(),
    );
  }

  /** The player's own row, without a rank. */
  ownRow(category: RankingCategory): Omit<RankingUserData, "ranking"> | undefined {
    const { ranking, country } = this.services;
    const { user, endlessHistory } = ranking;
    if (!user) return undefined;
    const { uid, userName, userIcon, levelInfo } = user;
    const { score } = endlessHistory[category === "all" ? "highest" : category];
    return { uid, userName, userIcon, countryCode: country, levelInfo, score };
  }

  /** The chosen list, including the player. */
  @computed get rows(): readonly RankingUserData[] {
    const rows = this.rankingEndless[this.rankingType][this.rankingCategory];
    const own = this.ownRow(this.rankingCategory);
    if (!own) return rows;
    // If a month starts in mid-week, the week's best ends on the device, but not on the server.
    const listed = rows.find(({ uid }) => uid === own.uid)?.score ?? 0;
    return updateMyRanking(rows, { ...own, score: Math.max(own.score, listed) });
  }

  @action switchType(type: RankingType): void {
    this.rankingType = type;
    this.hasType = true;
  }

  @action switchCategory(category: RankingCategory): void {
    this.rankingCategory = category;
  }

  /** Loads the lists again if they are old. Resolves when they have loaded or failed to. */
  async refresh(): Promise<void> {
    const age = this.services.clock.now() - this.syncedAt;
    if (age < 0 || age > staleAfter) await (this.syncing ?? this.sync());
  }

  /** Runs one at a time: changes made meanwhile are sent by the next one. */
  private sync(): Promise<void> {
    this.isBehind = true;
    this.syncing ??= this.catchUp().finally(() => {
      this.syncing = undefined;
    });
    return this.syncing;
  }

  private async catchUp(): Promise<void> {
    const { app, clock } = this.services;
    this.cancelNextTry();
    try {
      while (this.isBehind) await this.exchange();
      this.syncedAt = clock.now();
      this.setOutOfReach(false);
    } catch (error) {
      // No message for the player: their record is safe on the device, and is sent later.
      this.setOutOfReach(true);
      Log.w(`The leaderboards can't be reached: ${error}`, tag);
      // While the app is in the background this can wait: the lists are loaded when the player returns.
      this.cancelNextTry = clock.after(nextTry, () => app.state === "resumed" && this.sync());
    }
  }

  private async reported<T>(call: Promise<T>, reason: string): Promise<T> {
    try {
      return await call;
    } catch (error) {
      this.services.reportError(error, reason);
      throw error;
    }
  }

  private async exchange(): Promise<void> {
    const { service, users, ranking } = this.services;
    await users.init();
    ranking.joinAccount(users.userInfo?.uid ?? "");
    this.isBehind = false;
    this.sent = ranking.user;
    try {
      if (this.sent) {
        const update = service.updateUser(this.sent, ranking.endlessHistory);
        await this.reported(update, `updateUser:${this.sent.uid}`);
      }
    } finally {
      this.show(await this.reported(service.getEndlessRankings(), "_getRankingData err:"));
    }
    // If the server has lost the account, it has created a new one meanwhile, which needs all bests again.
    if (users.userInfo?.uid !== ranking.user?.uid) this.isBehind = true;
    if (this.hasType) return;
    const type = await service.getDefaultType();
    // The player may have chosen meanwhile.
    if (!this.hasType) this.switchType(type);
  }

  @action private setOutOfReach(isOutOfReach: boolean): void {
    this.isOutOfReach = isOutOfReach;
  }

  @action private show(rankings: RankingEndless): void {
    this.rankingEndless = rankings;
    const { world, local } = rankings;
    Log.d(`getRankingData world:${world.all.length} country:${local.all.length}`, tag);
  }
}
