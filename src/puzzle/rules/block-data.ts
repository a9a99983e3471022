type BlockType = "block" | "coin";

const cellText = /^[+-]?\d+(:[+-]?\d+)*$/;

/**
 * One cell of the board or of a piece. Its text, "count", "count:type" or "count:type:extra", is the stored form.
 * A block's extra is its style in the skin, a coin's the id of its collection; a coin's count is the number of
 * wipes that it still needs.
 */
export class BlockData {
  static readonly empty = new BlockData(0);

  constructor(
    /** 0 is empty, 1 or more is filled; −1 is a cell that a lesson has closed. */
    readonly count: number,
    readonly type: BlockType = "block",
    readonly extra = 0,
  ) {}

  static fromString(text: string): BlockData {
    if (!cellText.test(text)) throw new SyntaxError(`Unreadable cell "${text}"`);
    const [count = 0, type = 0, extra = 0] = text.split(":").map(Number);
    return new BlockData(count, type === 1 ? "coin" : "block", extra);
  }

  static collection(id: number, total: number): BlockData {
    return new BlockData(total, "coin", id);
  }

  get isFilled(): boolean {
    return this.count > 0;
  }

  /** Coins keep their look. */
  changeBlockStyle(style: number): BlockData {
    return this.type === "coin" || this.extra === style ? this : new BlockData(this.count, "block", style);
  }

  wipeOnce(): BlockData {
    return this.count <= 1 ? BlockData.empty : new BlockData(this.count - 1, this.type, this.extra);
  }

  equals(other: BlockData | undefined): boolean {
    return this.count === other?.count && this.type === other.type && this.extra === other.extra;
  }

  toJSON(): string {
    return this.toString();
  }

  toString(): string {
    if (this.type === "coin") return `${this.count}:1:${this.extra}`;
    return this.extra === 0 ? `${this.count}` : `${this.count}:0:${this.extra}`;
  }
}
