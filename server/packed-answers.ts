import { promisify } from "node:util";
import { gzip } from "node:zlib";

const pack = promisify(gzip);
const mostAnswers = 1000;

/** Six lists of a hundred players shrink to a tenth. As long as none of them changes, they are packed only once. */
export class PackedAnswers {
  private readonly kept = new Map<
    string,
    { readonly parts: readonly unknown[]; readonly bytes: Promise<Buffer> }
  >();

  /** `parts` are what the answer is made of: the same objects stand for the same content. */
  pack(question: string, parts: readonly unknown[], answer: () => object): Promise<Buffer> {
    const found = this.kept.get(question);
    if (found?.parts.every((part, index) => part === parts[index])) return found.bytes;
    if (this.kept.size >= mostAnswers) this.kept.clear();
    const bytes = pack(JSON.stringify(answer()));
    this.kept.set(question, { parts, bytes });
    return bytes;
  }
}
