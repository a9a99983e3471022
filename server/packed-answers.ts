import { promisify } from "node:util";
import { gzip } from "node:zlib";

const pack = promisify(gzip);
/** Those for two hundred countries take a fourth of it. */
const mostBytes = 2 ** 24;
/** What the smallest one takes. */
const leastBytes = 1000;

interface PackedAnswer {
  /** They may go when nobody else needs them. */
  readonly parts: readonly WeakRef<object>[];
  readonly bytes: Promise<Buffer>;
}

/** Six lists of a hundred players shrink to a tenth. As long as none of them changes, they are packed only once. */
export class PackedAnswers {
  private readonly kept = new Map<string, PackedAnswer>();
  /** Since the last time that all were forgotten. */
  private packedBytes = 0;

  /** `parts` are what the answer is made of: the same objects stand for the same content. */
  async pack(question: string, parts: readonly object[], answer: () => object): Promise<Buffer> {
    const found = this.kept.get(question);
    if (found?.parts.every((part, index) => part.deref() === parts[index])) return found.bytes;
    const bytes = pack(JSON.stringify(answer()));
    this.kept.set(question, { parts: parts.map((part) => new WeakRef(part)), bytes });
    this.packedBytes += leastBytes + (await bytes).length;
    if (this.packedBytes > mostBytes) {
      this.kept.clear();
      this.packedBytes = 0;
    }
    return bytes;
  }
}
