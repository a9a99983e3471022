import { createHash, randomBytes, randomUUID } from "node:crypto";
import type { DeviceInfo, LbUserInfo, UserInfo } from "../src/backend/records";
import { type Clock, day } from "../src/base/clock";
import type { Database } from "./database/database";
import { Refusal } from "./refusal";

/** Two logins of one device may overlap, and both tokens have to stay valid. */
const keptTokens = 10;
const tokenLife = 90 * day;
const uidForm = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/;

/** Secrets and tokens are long and random, so a plain hash is safe. */
const hashOf = (text: string): string => createHash("sha256").update(text).digest("base64url");

interface Account {
  readonly uid: string;
  readonly created_at: number;
}

/** Accounts without names or passwords: an installation logs in with its secret. */
export class Accounts {
  constructor(
    private readonly database: Database,
    private readonly clock: Pick<Clock, "now">,
  ) {}

  /** Creates an account at the first login, unless `admit` throws. */
  async logIn(secret: string, admit: () => void): Promise<UserInfo> {
    const { database } = this;
    const now = this.clock.now();
    const secretHash = hashOf(secret);
    const newUid = randomUUID();
    let [account] = await database.query<Account>(
      "select uid, created_at from accounts where secret_hash = $1",
      [secretHash],
    );
    if (!account) {
      admit();
      // Another login of the same installation may have created it meanwhile.
      [account] = await database.query<Account>(
        `insert into accounts (uid, secret_hash, created_at) values ($1, $2, $3)
        on conflict (secret_hash) do update set secret_hash = excluded.secret_hash
        returning uid, created_at`,
        [newUid, secretHash, now],
      );
    }
    if (!account) throw new Error("The login neither found nor created an account");
    const { uid } = account;
    // The token starts with the account's id, to find it by.
    const token = `${uid}.${randomBytes(24).toString("base64url")}`;
    await database.query("insert into tokens (uid, token_hash, created_at) values ($1, $2, $3)", [
      uid,
      hashOf(token),
      now,
    ]);
    await database.query(
      `delete from tokens where uid = $1 and token_hash in (
        select token_hash from tokens where uid = $1 order by created_at desc, token_hash offset ${keptTokens}
      )`,
      [uid],
    );
    return {
      uid,
      new: uid === newUid,
      token,
      firebaseToken: "",
      createdAtTimestamp: account.created_at,
      deviceToken: null,
    };
  }

  /** The account that a token belongs to. */
  async ownerOf(token: string): Promise<string> {
    const uid = token.slice(0, token.indexOf("."));
    const found =
      uidForm.test(uid) &&
      (await this.database.query(
        "select 1 from tokens where uid = $1 and token_hash = $2 and created_at > $3",
        [uid, hashOf(token), this.clock.now() - tokenLife],
      ));
    if (!found || found.length === 0) throw new Refusal(401, "unauthorized", "Log in for a new token");
    return uid;
  }

  /** Stores the profile that others see on all leaderboards. */
  async setProfile(uid: string, profile: LbUserInfo): Promise<void> {
    const text = JSON.stringify(profile);
    await this.database.query("update accounts set profile = $2 where uid = $1 and profile <> $2", [
      uid,
      text,
    ]);
  }

  /** Stores what push messages need, without the device's own ids: they may be its login secret. */
  async registerDevice(uid: string, { deviceId: _, androidId: __, ...device }: DeviceInfo): Promise<void> {
    await this.database.query(
      `insert into devices (uid, description) values ($1, $2)
      on conflict (uid) do update set description = excluded.description`,
      [uid, JSON.stringify({ ...device, uid })],
    );
  }
}
