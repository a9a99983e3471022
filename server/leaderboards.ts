import { countryLeaderboards, worldLeaderboards } from "../src/backend/leaderboard-ids";
import type { Clock } from "../src/base/clock";
import type { Database } from "./database/database";

/** An entry as it travels, with the profile as JSON text. */
interface Entry {
  readonly boardId: string;
  readonly uid: string;
  readonly rank: number;
  readonly score: number;
  readonly info: string;
}

/** Ranks are counted up to here. Further down nobody counts. */
const lastRank = 1000;
const unknownRank = -1;
const longestList = 100;
const partsOfBoard = 16;

const day = 24 * 3600 * 1000;
/** Players live in all time zones, and not every phone's clock is right. */
const nearbyDays = [-2, -1, 0, 1, 2];
const keptDays = 30;

export class Leaderboards {
  constructor(
    private readonly database: Database,
    private readonly clock: Pick<Clock, "now">,
  ) {}

  /** Those of the boards that exist today. */
  open(boards: readonly string[]): string[] {
    const days = nearbyDays.map((days) => this.clock.now() + days * day);
    return [...new Set(boards)].filter((board) => {
      const country = /^c[mw]?_([a-z]{2})/.exec(board)?.[1];
      return days.some((day) => {
        const ids = country ? countryLeaderboards(day, country) : worldLeaderboards(day);
        return Object.values(ids).includes(board);
      });
    });
  }

  /** A player's best counts: an upload that arrives late or twice changes nothing. */
  async enter(uid: string, board: string, score: number): Promise<void> {
    if (score === 0) return;
    const place = [board, uid, score, this.clock.now()];
    const [entered] = await this.database.query(
      `with entered as (
        insert into scores (board, uid, score, reached_at) values ($1, $2, $3, $4)
        on conflict (board, uid) do nothing returning board
      )
      insert into board_players (board, part, players) select board, $5, 1 from entered
      on conflict (board, part) do update set players = board_players.players + 1
      returning board`,
      [...place, Math.floor(Math.random() * partsOfBoard)],
    );
    if (entered) return;
    await this.database.query(
      "update scores set score = $3, reached_at = $4 where board = $1 and uid = $2 and score < $3",
      place,
    );
  }

  /** Where the player stands on each of the boards. */
  async standings(uid: string, boards: readonly string[]): Promise<Record<string, Entry>> {
    const found = await this.database.query<{ board: string; score: number; above: number; info: string }>(
      `select own.board, own.score, accounts.profile as info, (
        select count(*) from (
          select 1 from scores where board = own.board and score > own.score limit ${lastRank}
        ) higher
      ) + (
        select count(*) from (
          select 1 from scores where board = own.board and score = own.score
          and (reached_at, uid) < (own.reached_at, own.uid) limit ${lastRank}
        ) earlier
      ) as above
      from scores own join accounts on accounts.uid = own.uid
      where own.uid = $1 and own.board = any($2::text[])`,
      [uid, boards],
    );
    const entries = boards.map((boardId) => {
      const own = found.find(({ board }) => board === boardId);
      const { score, above, info } = own ?? { score: 0, above: lastRank, info: "" };
      return [boardId, { boardId, uid, rank: above < lastRank ? above + 1 : unknownRank, score, info }];
    });
    return Object.fromEntries(entries);
  }

  async list(boardId: string, minRank: number, count: number): Promise<Entry[]> {
    const first = Math.max(1, minRank);
    if (first > lastRank) return [];
    const rows = await this.database.query<Pick<Entry, "uid" | "score" | "info">>(
      `select uid, score, profile as info from (
        select uid, score, reached_at from scores where board = $1
        order by score desc, reached_at, uid limit $2 offset $3
      ) top join accounts using (uid) order by score desc, reached_at, uid`,
      [boardId, Math.min(count, longestList), first - 1],
    );
    return rows.map((row, index) => ({ boardId, rank: first + index, ...row }));
  }

  async countPlayers(boards: readonly string[]): Promise<Record<string, number>> {
    const found = await this.database.query<{ board: string; players: number }>(
      `select board, cast(sum(players) as bigint) as players from board_players
      where board = any($1::text[]) group by board`,
      [boards],
    );
    const counts = new Map(found.map(({ board, players }) => [board, players]));
    return Object.fromEntries(boards.map((board) => [board, counts.get(board) ?? 0]));
  }

  /** Forgets the boards of weeks and months that ended long ago, a few thousand players at a time. */
  async dropOld(): Promise<void> {
    const { database } = this;
    const dated = await database.query<{ board: string }>(
      "select distinct board from board_players where board like '%@#%'",
    );
    const { week } = worldLeaderboards(this.clock.now() - keptDays * day);
    const oldest = dateOf(week);
    for (const { board } of dated.filter(({ board }) => dateOf(board) < oldest)) {
      let dropped: unknown[];
      do {
        dropped = await database.query(
          `delete from scores where board = $1 and uid in (
            select uid from scores where board = $1 limit 5000
          ) returning 1`,
          [board],
        );
      } while (dropped.length > 0);
      await database.query("delete from board_players where board = $1", [board]);
    }
  }
}

const dateOf = (board: string): number => Number(board.slice(board.indexOf("#") + 1));
