/*
 * Stores the best score of each player on each board, and answers with ranks, lists and numbers of
 * players. Callers pass the requested names through `open` first and use only the boards it
 * returns. `addScore` writes to the database and then notifies `TopLists`, from which `list` takes
 * the top of a board; other ranges are read directly. `standings` and `read` must rank alike, by
 * higher score, then earlier `reached_at`, then `uid`, or a player's own rank would contradict the
 * list.
 */
import { countryLeaderboards, worldLeaderboards } from "../src/backend/leaderboard-ids";
import { type Clock, day } from "../src/base/clock";
import type { Database } from "./database/database";
import { type Entry, listLength, TopLists } from "./top-lists";

/** Players below this rank have none: counting further would be slow. */
const lastRank = 1000;
/**
 * For players without an entry, or with at least `lastRank` others above them.
 */
const unknownRank = -1;
/**
 * A new player is counted in a random part, and `countPlayers` adds up whatever parts exist, so
 * this number can change without converting stored rows.
 */
const partsOfBoard = 16;

/** Players live in all time zones, and not every phone's clock is right. */
const nearbyDays = [-2, -1, 0, 1, 2];
/**
 * `dropOld` keeps the boards dated from the week that was current this many days ago.
 */
const keptDays = 30;

export class Leaderboards {
  private readonly tops;

  constructor(
    private readonly database: Database,
    private readonly clock: Pick<Clock, "now">,
  ) {
    // Has to load the same range for which `list` asks `tops`.
    this.tops = new TopLists((board) => this.read(board, 1, listLength), clock);
  }

  /** Returns those of the boards that exist today. */
  open(boards: readonly string[]): string[] {
    const days = nearbyDays.map((days) => this.clock.now() + days * day);
    // The set removes duplicates. A name such as "cw_fr..." only selects the country "fr" here;
    // the whole name must then equal one of the ids generated for the five nearby days.
    return [...new Set(boards)].filter((board) => {
      const country = /^c[mw]?_([a-z]{2})/.exec(board)?.[1];
      return days.some((day) => {
        const ids = country ? countryLeaderboards(day, country) : worldLeaderboards(day);
        return Object.values(ids).includes(board);
      });
    });
  }

  /**
   * Only a player's best score counts, so an upload that arrives late or twice changes nothing. With a score of 0, only the
   * player's profile has changed.
   */
  async addScore(uid: string, board: string, score: number): Promise<void> {
    if (score > 0) await this.store(uid, board, score);
    // After the write, so that a list read again because of this call finds the new score.
    await this.tops.forget(board, uid, score);
  }

  private async store(uid: string, board: string, score: number): Promise<void> {
    // The order matches $1 to $4 in both `raise` and `add`.
    const place = [board, uid, score, this.clock.now()];
    // Most uploads raise an existing score. If there is none, another call of the same player may add it at the same time.
    if ((await this.raise(place)) || (await this.add(place))) return;
    // If 50 and 70 arrive together for a new player, both may find nothing to raise. When 50 is
    // inserted first, adding 70 does nothing, and this second try raises 50 to 70.
    await this.raise(place);
  }

  /**
   * False if there is no entry or its score is at least as high. An equal score thus keeps its
   * earlier time, and its place.
   */
  private async raise(place: unknown[]): Promise<boolean> {
    const raised = await this.database.query(
      `update scores set score = $3, reached_at = $4 where board = $1 and uid = $2 and score < $3
      returning 1`,
      place,
    );
    return raised.length > 0;
  }

  /** Banned players get no new entries. */
  private async add(place: unknown[]): Promise<boolean> {
    // A single statement, so an entry and its count are stored together or not at all. After a
    // conflict or for a banned player, `added` is empty and nothing is counted.
    const added = await this.database.query(
      `with added as (
        insert into scores (board, uid, score, reached_at)
        select $1::text, uid, $3::bigint, $4::bigint from accounts where uid = $2 and not banned
        on conflict (board, uid) do nothing returning board
      )
      insert into board_players (board, part, players) select board, $5, 1 from added
      on conflict (board, part) do update set players = board_players.players + 1
      returning 1`,
      [...place, Math.floor(Math.random() * partsOfBoard)],
    );
    return added.length > 0;
  }

  /** The player's entry on each of the boards. */
  async standings(uid: string, boards: readonly string[]): Promise<Record<string, Entry>> {
    // Both counts stop at `lastRank` rows, which bounds the work for low places. With 3 higher
    // scores and 2 equal ones reached earlier, `above` is 5 and the rank 6.
    const found = await this.database.query<{ board: string; score: number; above: number; info: string }>(
      `select own.board, own.score, accounts.profile as info, (
        select count(*) from (
          select 1 from scores where board = own.board and score > own.score
          order by score desc limit ${lastRank}
        ) higher
      ) + (
        select count(*) from (
          select 1 from scores where board = own.board and score = own.score
          and (reached_at, uid) < (own.reached_at, own.uid)
          order by reached_at, uid limit ${lastRank}
        ) earlier
      ) as above
      from scores own join accounts on accounts.uid = own.uid
      where own.uid = $1 and own.board = any($2::text[])`,
      [uid, boards],
    );
    // Boards without an entry are in the answer too, with a score of 0 and `unknownRank`.
    const entries = boards.map((boardId) => {
      const own = found.find(({ board }) => board === boardId);
      const { score, above, info } = own ?? { score: 0, above: lastRank, info: "" };
      return [boardId, { boardId, uid, rank: above < lastRank ? above + 1 : unknownRank, score, info }];
    });
    return Object.fromEntries(entries);
  }

  async list(boardId: string, minRank: number, count: number): Promise<Entry[]> {
    if (minRank === 1 && count === listLength) return this.tops.of(boardId);
    return minRank <= lastRank ? this.read(boardId, minRank, count) : [];
  }

  /**
   * Ranks start at 1, offsets at 0: `minRank` 21 skips 20 rows. The outer query sorts again, since
   * a join guarantees no order.
   */
  private async read(boardId: string, minRank: number, count: number): Promise<Entry[]> {
    const rows = await this.database.query<Pick<Entry, "uid" | "score" | "info">>(
      `select uid, score, profile as info from (
        select uid, score, reached_at from scores where board = $1
        order by score desc, reached_at, uid limit $2 offset $3
      ) top join accounts using (uid) order by score desc, reached_at, uid`,
      [boardId, count, minRank - 1],
    );
    return rows.map((row, index) => ({ boardId, rank: minRank + index, ...row }));
  }

  async countPlayers(boards: readonly string[]): Promise<Record<string, number>> {
    // PostgreSQL sums bigints as numeric, so the cast is needed to get numbers instead of strings.
    const found = await this.database.query<{ board: string; players: number }>(
      `select board, cast(sum(players) as bigint) as players from board_players
      where board = any($1::text[]) group by board`,
      [boards],
    );
    const counts = new Map(found.map(({ board, players }) => [board, players]));
    return Object.fromEntries(boards.map((board) => [board, counts.get(board) ?? 0]));
  }

  /** Deletes the boards of weeks and months that ended long ago, a few thousand players at a time. */
  async dropOld(): Promise<void> {
    const { database } = this;
    const dated = await database.query<{ board: string }>(
      "select distinct board from board_players where board like '%@#%'",
    );
    const { week } = worldLeaderboards(this.clock.now() - keptDays * day);
    const oldest = dateOf(week);
    for (const { board } of dated.filter(({ board }) => dateOf(board) < oldest)) {
      let dropped: unknown[];
      // Ends with a pass that deletes nothing: 12,000 entries take passes of 5000, 5000, 2000 and
      // 0.
      do {
        dropped = await database.query(
          `delete from scores where board = $1 and uid in (
            select uid from scores where board = $1 limit 5000
          ) returning 1`,
          [board],
        );
      } while (dropped.length > 0);
      // Last, because old boards are found through these rows: after an interruption, the next run
      // finds the board again.
      await database.query("delete from board_players where board = $1", [board]);
    }
  }
}

/**
 * Without a number after the "#" this is NaN, which is never below `oldest`, so the board is kept.
 */
const dateOf = (board: string): number => Number(board.slice(board.indexOf("#") + 1));
