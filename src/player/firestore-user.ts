import { type InferOutput, object, optional, parse, pipe, string, transform } from "valibot";
import { storedKey } from "../storage/stored-key";
import { type EndlessHistory, endlessHistorySchema } from "./endless-history";
import { type LevelInfo, levelInfoSchema } from "./level-info";

const text = optional(string(), "");

const recordSchema = object({
  /** The account's public id; empty if there is none. */
  uid: text,
  user_icon: text,
  user_name: text,
  level_info: optional(levelInfoSchema, {}),
  history: optional(endlessHistorySchema, {}),
  last_end: text,
});
type UserRecord = InferOutput<typeof recordSchema>;

/** The device's record of its player: leaderboard identity, level and best scores. */
export class FirestoreUser {
  constructor(private readonly record: UserRecord) {}

  static create(userName: string): FirestoreUser {
    return new FirestoreUser(parse(recordSchema, { user_name: userName }));
  }

  get uid(): string {
    return this.record.uid;
  }

  get userName(): string {
    return this.record.user_name;
  }

  /** The avatar's key; empty if the player hasn't chosen one. */
  get userIcon(): string {
    return this.record.user_icon;
  }

  get levelInfo(): LevelInfo {
    return this.record.level_info;
  }

  get endlessHistory(): EndlessHistory {
    return this.record.history;
  }

  /** Identifies the last game that was added. */
  get lastEnd(): string {
    return this.record.last_end;
  }

  change(changes: Partial<UserRecord>): FirestoreUser {
    return new FirestoreUser({ ...this.record, ...changes });
  }

  toJSON(): UserRecord {
    return this.record;
  }
}

export const localFirestoreUser = storedKey(
  "local_firestore_user_v1",
  pipe(
    recordSchema,
    transform((record) => new FirestoreUser(record)),
  ),
);
