import { object, optional, pipe, string, transform } from "valibot";
import { storedKey } from "../storage/stored-key";
import { type EndlessHistory, emptyHistory, endlessHistorySchema } from "./endless-history";
import { LevelInfo, levelInfoSchema } from "./level-info";

/** What the device knows of its player: their place on the leaderboards, their level and their best scores. */
export class FirestoreUser {
  constructor(
    readonly userName: string,
    readonly levelInfo = new LevelInfo(),
    readonly endlessHistory: EndlessHistory = emptyHistory,
    /** The account; empty while there is none. */
    readonly uid = "",
    /** The avatar's key. */
    readonly userIcon = "",
  ) {}

  withProgress(levelInfo: LevelInfo, endlessHistory: EndlessHistory): FirestoreUser {
    return new FirestoreUser(this.userName, levelInfo, endlessHistory, this.uid, this.userIcon);
  }

  toJSON() {
    return {
      uid: this.uid,
      user_icon: this.userIcon,
      user_name: this.userName,
      level_info: this.levelInfo,
      history: this.endlessHistory,
    };
  }
}

const text = optional(string(), "");

export const localFirestoreUser = storedKey(
  "local_firestore_user_v1",
  pipe(
    object({
      uid: text,
      user_icon: text,
      user_name: text,
      level_info: optional(levelInfoSchema, {}),
      history: optional(endlessHistorySchema, {}),
    }),
    transform(
      (stored) =>
        new FirestoreUser(stored.user_name, stored.level_info, stored.history, stored.uid, stored.user_icon),
    ),
  ),
);
