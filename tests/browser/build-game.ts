import { execFile } from "node:child_process";
import { mkdtempSync, rmSync } from "node:fs";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { promisify } from "node:util";
import { afterAll } from "vitest";
import { serve } from "../../scripts/serve.mjs";

/** Builds the game as a deployment with these settings has it, and serves it to the file's tests at the answer. */
export async function buildGame(settings: Readonly<Record<string, string>>): Promise<string> {
  const folder = mkdtempSync(join(tmpdir(), "game-"));
  afterAll(() => rmSync(folder, { recursive: true, force: true }));
  const { NODE_ENV, ...env } = process.env;
  await promisify(execFile)(
    "npx",
    // Several files may build at a time, each into a folder of its own.
    ["vite", "build", "--bypass-lock", "--logLevel", "warn", "--outDir", folder, "--emptyOutDir"],
    {
      cwd: join(import.meta.dirname, "../.."),
      env: { ...env, ...settings },
    },
  );
  const server = await serve(folder, 0);
  afterAll(() => void server.close());
  return `http://localhost:${(server.address() as AddressInfo).port}`;
}
