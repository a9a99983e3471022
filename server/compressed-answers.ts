import { promisify } from "node:util";
import { gzip } from "node:zlib";

const compress = promisify(gzip);
/** The answers for two hundred countries need a quarter of it. */
const maxBytes = 2 ** 24;
/** The memory that an answer needs beside its content. */
const overhead = 1000;

interface CompressedAnswer {
  /** Weak, so that old lists can be garbage-collected. */
  readonly parts: readonly WeakRef<object>[];
  readonly bytes: Promise<Buffer>;
}

/** Caches compressed answers: as long as no list in an answer changes, it is compressed only once. */
export class CompressedAnswers {
  private readonly kept = new Map<string, CompressedAnswer>();
  /** Since the cache was last cleared. */
  private cachedBytes = 0;

  /** The answer is cached until one of `parts` is another object. */
  async compress(question: string, parts: readonly object[], answer: () => object): Promise<Buffer> {
    const found = this.kept.get(question);
    if (found?.parts.every((part, index) => part.deref() === parts[index])) return found.bytes;
    const bytes = compress(JSON.stringify(answer()));
    this.kept.set(question, { parts: parts.map((part) => new WeakRef(part)), bytes });
    this.cachedBytes += overhead + (await bytes).length;
    if (this.cachedBytes > maxBytes) {
      this.kept.clear();
      this.cachedBytes = 0;
    }
    return bytes;
  }
}
