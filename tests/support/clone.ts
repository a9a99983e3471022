import { execFile } from "node:child_process";
import {
  cpSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from "node:fs";
import { tmpdir } from "node:os";
import { basename, dirname, join } from "node:path";
import { promisify } from "node:util";
import { expect, type TestContext } from "vitest";

const execute = promisify(execFile);

/** Files that git ignores, and its own folder. */
const notInClones = /^(node_modules|dist|maps|android|ios|accounts|capacitor\.config\.json|\..+)$/;

/** A clean copy of the project in a temporary folder, for one test. It links to the installed packages. */
export class Clone {
  private readonly folder = mkdtempSync(join(tmpdir(), "clone-"));

  constructor({ onTestFinished }: Pick<TestContext, "onTestFinished">) {
    onTestFinished(() => rmSync(this.folder, { recursive: true }));
    const filter = (path: string) => path === "." || !notInClones.test(basename(path));
    cpSync(".", this.folder, { recursive: true, filter });
    for (const packages of ["node_modules", "phone/node_modules"])
      symlinkSync(join(process.cwd(), packages), this.at(packages));
  }

  at(file: string): string {
    return join(this.folder, file);
  }

  /** Runs Node.js without the environment of tests, and expects no errors. */
  async run(settings: Readonly<Record<string, string>>, ...parameters: string[]): Promise<void> {
    const env = { ...process.env, NODE_ENV: undefined, ...settings };
    const { stderr } = await execute(process.execPath, parameters, { cwd: this.folder, env });
    expect(stderr).toBe("");
  }

  read(file: string): string {
    return readFileSync(this.at(file), "utf8");
  }

  write(file: string, text: string): void {
    mkdirSync(dirname(this.at(file)), { recursive: true });
    writeFileSync(this.at(file), text);
  }

  filesIn(folder: string): string[] {
    return readdirSync(this.at(folder), { recursive: true, encoding: "utf8" });
  }
}
