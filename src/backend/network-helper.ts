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
  /** Its https address, or the empty text for the site that the game came from. */
  readonly address: string;
  /** The deployment's short name. */
  readonly appId: string;
}

interface ScoreUpload {
  /** By board. */
  readonly scores: Readonly<Record<string, number>>;
  /** The scores stay as they are: only the profile is new. */
  readonly delta: boolean;
  readonly info: LbUserInfo;
}

/** In milliseconds: a server that has said nothing by then counts as gone. */
const patience = 20_000;
const unauthorized = 401;
/** Ranks come with scores and profiles. */
const responseType = 7;
/** A leaderboard has no more rows than that for anybody. */
export const longestList = 100;

/** The one way to the server of accounts and leaderboards. Each call fails where it has no proper answer. */
export class NetworkHelper {
  private currentToken = () => "";
  private logInAgain: () => Promise<unknown> = async () => {};
  private refreshing: Promise<unknown> | undefined;

  constructor(
    private readonly site: Site,
    private readonly analytics: Pick<AnalyticsUtil, "logEvent">,
  ) {}

  /** Whose calls these are, and what helps when their token isn't accepted any more. */
  setApiToken(currentToken: () => string, logInAgain: () => Promise<unknown>): void {
    this.currentToken = currentToken;
    this.logInAgain = logInAgain;
  }

  async login(secret: string): Promise<UserInfo> {
    const path = "/auth/api/v1/tokens/provider/secret";
    const answer = await this.reported(path, () => this.send(path, { body: { secret } }));
    return read(userInfoSchema, answer).catch(() => {
      // The error itself quotes the answer, and with it the token.
      throw new Error("The login was answered with no account");
    });
  }

  async createDevice(device: DeviceInfo): Promise<void> {
    await this.sendAsPlayer("/device/api/v1/devices", { body: device });
  }

  /** How many players each board has. */
  async getUserCount(boards: readonly string[]): Promise<Record<string, number>> {
    return read(
      userCountsSchema,
      await this.sendAsPlayer("/leaderboard/api/v1/count", { query: forBoards(boards) }),
    );
  }

  /** Where the player stands on each board after it. */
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
      // A slow phone reads each for some milliseconds.
      await turn();
      lists[board] = parse(rankListSchema, entries);
    }
    return lists;
  }

  /** A refused token costs one new login, which all calls of that time share, and one more try. */
  private async sendAsPlayer(path: string, content: Content): Promise<Response> {
    await this.refreshing?.catch(() => {});
    const token = this.currentToken();
    return this.reported(path, async () => {
      try {
        return await this.send(path, content, token);
      } catch (error) {
        if (!(error instanceof RefusedCall) || error.status !== unauthorized) throw error;
        // Another call may have brought a new one by now.
        if (token === this.currentToken()) await this.refresh();
        return this.send(path, content, this.currentToken());
      }
    });
  }

  /** Analytics hears only of what no new login has mended. */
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

  /** The log gets neither headers nor bodies: they carry tokens and secrets. */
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
      signal: AbortSignal.timeout(patience),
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
