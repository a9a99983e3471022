import { type GenericSchema, parse } from "valibot";
import { turn } from "../base/frames";
import { parseObject } from "../base/parse-object";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { Log } from "../reporting/log";
import {
  type DeviceInfo,
  type LbUserInfo,
  type RankData,
  rankListSchema,
  rankListsSchema,
  type UserInfo,
  uploadedScoresSchema,
  userCountsSchema,
  userInfoSchema,
} from "./records";

interface Site {
  /** Its https address; empty for the site that the game was loaded from. */
  readonly address: string;
  /** The deployment's short name. */
  readonly appId: string;
}

interface ScoreUpload {
  /** By leaderboard. */
  readonly scores: Readonly<Record<string, number>>;
  /** Set to leave the scores unchanged and only update the profile. */
  readonly delta: boolean;
  readonly info: LbUserInfo;
}

/** In milliseconds: the timeout of each request. */
const timeout = 20_000;
const unauthorized = 401;
/** Ranks are returned with scores and profiles. */
const responseType = 7;
/** The maximum number of rows in a leaderboard. */
export const longestList = 100;

/**
 * All calls to the server for accounts and leaderboards go through here. A call rejects unless it gets a valid
 * answer.
 */
export class NetworkHelper {
  private currentToken = () => "";
  private logInAgain: () => Promise<unknown> = async () => {};
  private refreshing: Promise<unknown> | undefined;

  constructor(
    private readonly site: Site,
    private readonly analytics: Pick<AnalyticsUtil, "logEvent">,
  ) {}

  /** Sets the player's current token, and how to get a new one if the server refuses it. */
  setApiToken(currentToken: () => string, logInAgain: () => Promise<unknown>): void {
    this.currentToken = currentToken;
    this.logInAgain = logInAgain;
  }

  async login(secret: string): Promise<UserInfo> {
    const path = "/auth/api/v1/tokens/provider/secret";
    const answer = await this.reported(path, () => this.send(path, { body: { secret } }));
    return read(userInfoSchema, answer).catch(() => {
      // The parse error would quote the answer, including the token.
      throw new Error("The login returned no account");
    });
  }

  async createDevice(device: DeviceInfo): Promise<void> {
    await this.sendAsPlayer("/device/api/v1/devices", { body: device });
  }

  /** The number of players on each board. */
  async getUserCount(boards: readonly string[]): Promise<Record<string, number>> {
    return read(
      userCountsSchema,
      await this.sendAsPlayer("/leaderboard/api/v1/count", { query: forBoards(boards) }),
    );
  }

  /** Returns the player's new rank on each board. */
  async uploadScore({ scores, delta, info }: ScoreUpload): Promise<Record<string, RankData>> {
    const body = {
      boardList: Object.keys(scores),
      scoreList: Object.values(scores),
      delta,
      info: JSON.stringify(info),
      responseType,
    };
    return read(uploadedScoresSchema, await this.sendAsPlayer("/leaderboard/api/v1/score", { body }));
  }

  /** The best players of each board. */
  async getRankList(boards: readonly string[]): Promise<Record<string, RankData[]>> {
    const query = forBoards(boards);
    for (const [name, value] of Object.entries({ minRank: 1, count: longestList, responseType })) {
      query.set(name, String(value));
    }
    const answer = await this.sendAsPlayer("/leaderboard/api/v1/list/by-rank", { query });
    const lists: Record<string, RankData[]> = {};
    for (const [board, entries] of Object.entries(await read(rankListsSchema, answer))) {
      // Parsing one takes some milliseconds on a slow phone.
      await turn();
      lists[board] = parse(rankListSchema, entries);
    }
    return lists;
  }

  /** If the token is refused, logs in again and retries once. Simultaneous calls share the login. */
  private async sendAsPlayer(path: string, content: Content): Promise<Response> {
    await this.refreshing?.catch(() => {});
    const token = this.currentToken();
    return this.reported(path, async () => {
      try {
        return await this.send(path, content, token);
      } catch (error) {
        if (!(error instanceof RefusedCall) || error.status !== unauthorized) throw error;
        // Another call may have got a new token by now.
        if (token === this.currentToken()) await this.refresh();
        return this.send(path, content, this.currentToken());
      }
    });
  }

  /** Reports a call to analytics only if a new login hasn't helped. */
  private async reported(path: string, call: () => Promise<Response>): Promise<Response> {
    try {
      return await call();
    } catch (error) {
      const { message } = error as Error;
      const status = error instanceof RefusedCall ? error.status : 0;
      Log.w(`${path} ${message}`, "NETWORK");
      this.analytics.logEvent("dio_err", { url: path, http_code: status, message });
      throw error;
    }
  }

  private async refresh(): Promise<void> {
    this.refreshing ??= this.logInAgain().finally(() => {
      this.refreshing = undefined;
    });
    await this.refreshing;
  }

  /** Headers and bodies are never logged: they contain tokens and secrets. */
  private async send(path: string, { query, body }: Content, token?: string): Promise<Response> {
    const response = await fetch(`${this.site.address}${path}${query ? `?${query}` : ""}`, {
      method: body ? "POST" : "GET",
      headers: {
        "X-APP-ID": this.site.appId,
        ...(token === undefined ? {} : { "X-ACCESS-TOKEN": token }),
        ...(body ? { "Content-Type": "application/json" } : {}),
      },
      ...(body ? { body: JSON.stringify(body) } : {}),
      cache: "no-store",
      signal: AbortSignal.timeout(timeout),
    });
    const { ok, status } = response;
    Log.v(`${path} ${status}`, "NETWORK");
    if (!ok) throw new RefusedCall(path, status);
    return response;
  }
}

interface Content {
  readonly query?: URLSearchParams;
  readonly body?: object;
}

class RefusedCall extends Error {
  constructor(
    path: string,
    readonly status: number,
  ) {
    super(`${path} was answered with status ${status}`);
  }
}

const forBoards = (boards: readonly string[]) =>
  new URLSearchParams(boards.map((board) => ["boardList", board]));

async function read<T>(schema: GenericSchema<unknown, T>, response: Response): Promise<T> {
  return parse(schema, parseObject(await response.text()).data);
}
