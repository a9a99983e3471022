/** In characters, which are bytes in nearly all that is logged. */
const capacity = 1_048_576;

/** Where the log's files lie, each under the name of its day. The oldest make room for what is new. */
export abstract class LogFolder {
  private lengths: Map<string, number> | undefined;

  abstract read(): Promise<ReadonlyMap<string, string>>;
  protected abstract measure(): Promise<Map<string, number>>;
  protected abstract write(name: string, text: string): Promise<void>;
  protected abstract remove(name: string): Promise<void>;

  async append(name: string, text: string): Promise<void> {
    this.lengths ??= await this.measure();
    await this.makeRoom(this.lengths, text.length);
    await this.write(name, text);
    this.lengths.set(name, (this.lengths.get(name) ?? 0) + text.length);
  }

  private async makeRoom(lengths: Map<string, number>, needed: number): Promise<void> {
    let total = needed;
    for (const length of lengths.values()) total += length;
    for (const [name, length] of [...lengths].sort()) {
      if (total <= capacity) return;
      total -= length;
      // Forgotten in any case: a file that is gone already can't be removed.
      lengths.delete(name);
      await this.remove(name);
    }
  }
}
