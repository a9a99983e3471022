import { LogFolder } from "../../src/reporting/log-folder";

/** Log files in memory, which tests can write and read. */
export class MemoryLogFolder extends LogFolder {
  readonly files: Map<string, string>;

  constructor(files: Readonly<Record<string, string>> = {}) {
    super();
    this.files = new Map(Object.entries(files));
  }

  protected async read() {
    return this.files;
  }

  async measure() {
    return new Map(Array.from(this.files, ([name, text]) => [name, text.length]));
  }

  async write(name: string, text: string) {
    this.files.set(name, (this.files.get(name) ?? "") + text);
  }

  async remove(name: string) {
    this.files.delete(name);
  }
}
