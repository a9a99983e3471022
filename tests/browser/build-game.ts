import { execFile } from "node:child_process";
import { mkdtempSync, rmSync } from "node:fs";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { promisify } from "node:util";
import { serve } from "../../scripts/serve.mjs";

interface ServedGame {
  readonly folder: string;
  readonly address: string;
  close(): void;
}

export async function serveFolder(folder: string): Promise<ServedGame> {
  const server = await serve(folder, 0);
  return {
    folder,
    address: `http://localhost:${(server.address() as AddressInfo).port}`,
    close: () => void server.close(),
  };
}

/** Builds the game as a deployment with these settings has it. */
export async function buildInto(
  folder: string,
  settings: Readonly<Record<string, string>> = {},
): Promise<void> {
  // A deployment knows nothing of tests.
  const { NODE_ENV, ...env } = process.env;
  // Several files may build at a time, each into a folder of its own.
  const options = ["--bypass-lock", "--logLevel", "warn", "--outDir", folder, "--emptyOutDir"];
  await promisify(execFile)("npx", ["vite", "build", ...options], {
    cwd: join(import.meta.dirname, "../.."),
    env: { ...env, ...settings },
  });
}

/** Builds such a game, and serves it. */
export async function buildGame(settings: Readonly<Record<string, string>>): Promise<ServedGame> {
  const folder = mkdtempSync(join(tmpdir(), "game-"));
  await buildInto(folder, settings);
  const game = await serveFolder(folder);
  return {
    ...game,
    close() {
      game.close();
      rmSync(folder, { recursive: true });
    },
  };
}
