import { action, observableRef } from "mobx";
import type { Clock } from "../base/clock";
import { generateUserName } from "../base/generate-user-name";
import type { Random } from "../base/random";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { checkHistory, type EndlessHistory, emptyHistory, updateByScore } from "./endless-history";
import { FirestoreUser, localFirestoreUser } from "./firestore-user";
import { LevelInfo } from "./level-info";

/** The player's own record, updated after every endless game. */
export class RankingStore {
  /** `undefined` until it has loaded. */
  @observableRef accessor user: FirestoreUser | undefined;
  readonly ready: Promise<void>;

  constructor(
    private readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">,
    private readonly clock: Clock,
    private readonly random: Random,
  ) {
    this.ready = this.initLocalUserData();
  }

  /** The best scores as of today. */
  get endlessHistory(): EndlessHistory {
    return this.user ? checkHistory(this.user.endlessHistory, this.clock.now()) : emptyHistory;
  }

  get levelInfo(): LevelInfo {
    return this.user?.levelInfo ?? new LevelInfo();
  }

  /** Adds a game. Score, level and the game's end are stored as one record: all of it or nothing. */
  updateScoreAndLevel(score: number, levelInfo = this.levelInfo, end = this.user?.lastEnd): void {
    if (!this.user) return;
    const history = updateByScore(this.user.endlessHistory, score, this.clock.now());
    this.save(this.user.change({ history, level_info: levelInfo, last_end: end }));
  }

  /** Lets testers jump to a level. */
  adjustLevel(level_info: LevelInfo, history: EndlessHistory): void {
    if (this.user) this.save(this.user.change({ level_info, history }));
  }

  /** Changes the name and avatar that other players see. */
  updateNickname(userName: string, userIcon: string): void {
    if (this.user && userName && userIcon) {
      this.save(this.user.change({ user_name: userName, user_icon: userIcon }));
    }
  }

  /** Sets the id of the player's account. */
  joinAccount(uid: string): void {
    if (this.user && this.user.uid !== uid) this.save(this.user.change({ uid }));
  }

  private async initLocalUserData(): Promise<void> {
    const stored = await this.preferences.read(localFirestoreUser);
    if (stored) this.show(stored);
    else this.save(FirestoreUser.create(generateUserName(this.random)));
  }

  private save(user: FirestoreUser): void {
    this.show(user);
    void this.preferences.write(localFirestoreUser, user);
  }

  @action private show(user: FirestoreUser): void {
    this.user = user;
  }
}
