import type { Clock } from "../src/base/clock";

/** An entry of a leaderboard as it travels, with the profile as JSON text. */
export interface Entry {
  readonly boardId: string;
  readonly uid: string;
  readonly rank: number;
  readonly score: number;
  readonly info: string;
}

export const listLength = 100;

/** In milliseconds: what other servers change shows by then. */
const fresh = 2000;
const mostBoards = 200;

/** The best players of each board. Everybody asks for them after each game: they are read once for all. */
export class TopLists {
  private readonly kept = new Map<string, { readonly readAt: number; readonly entries: Promise<Entry[]> }>();

  constructor(
    private readonly read: (board: string) => Promise<Entry[]>,
    private readonly clock: Pick<Clock, "now">,
  ) {}

  async of(board: string): Promise<Entry[]> {
    const now = this.clock.now();
    const found = this.kept.get(board);
    if (found && Math.abs(now - found.readAt) < fresh) return found.entries;
    if (this.kept.size >= mostBoards) this.kept.clear();
    const entries = this.read(board);
    this.kept.set(board, { readAt: now, entries });
    // A failure isn't kept.
    entries.catch(() => this.kept.delete(board));
    return entries;
  }

  /** A player has another score or another profile. It matters where they are on the list, or come in. */
  async forget(board: string, uid: string, score: number): Promise<void> {
    const found = this.kept.get(board);
    if (!found) return;
    const entries = await found.entries.catch(() => []);
    const last = entries[listLength - 1];
    const matters = !last || score >= last.score || entries.some((entry) => entry.uid === uid);
    if (matters && this.kept.get(board) === found) this.kept.delete(board);
  }
}
