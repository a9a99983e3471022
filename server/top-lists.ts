import type { Clock } from "../src/base/clock";

/** A leaderboard entry as it is sent to the game, with the profile as JSON text. */
export interface Entry {
  readonly boardId: string;
  readonly uid: string;
  readonly rank: number;
  readonly score: number;
  readonly info: string;
}

export const listLength = 100;

/** In milliseconds. Changes by other servers appear after that time. */
const lifetime = 2000;
const mostBoards = 200;

/** Caches the best players of each board, since every player requests them after every game. */
export class TopLists {
  private readonly kept = new Map<string, { readonly readAt: number; readonly entries: Promise<Entry[]> }>();

  constructor(
    private readonly read: (board: string) => Promise<Entry[]>,
    private readonly clock: Pick<Clock, "now">,
  ) {}

  async of(board: string): Promise<Entry[]> {
    const now = this.clock.now();
    const found = this.kept.get(board);
    if (found && Math.abs(now - found.readAt) < lifetime) return found.entries;
    if (this.kept.size >= mostBoards) this.kept.clear();
    const entries = this.read(board);
    this.kept.set(board, { readAt: now, entries });
    // Don't cache a failure.
    entries.catch(() => this.kept.delete(board));
    return entries;
  }

  /** Drops a cached list if a player's new score or profile changes it. */
  async forget(board: string, uid: string, score: number): Promise<void> {
    const found = this.kept.get(board);
    if (!found) return;
    const entries = await found.entries.catch(() => []);
    const last = entries[listLength - 1];
    const isChanged = !last || score >= last.score || entries.some((entry) => entry.uid === uid);
    if (isChanged && this.kept.get(board) === found) this.kept.delete(board);
  }
}
