import { execFile } from "node:child_process";
import { mkdtempSync, rmSync } from "node:fs";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { promisify } from "node:util";
import { serve } from "../../scripts/serve.mjs";

export type Settings = Readonly<Record<string, string>>;

export interface ServedGame {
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

/** Builds the game with these settings, and serves it. */
export async function buildGame(settings: Settings = {}): Promise<ServedGame> {
  const folder = mkdtempSync(join(tmpdir(), "game-"));
  // The build must not know that it runs in a test.
  const { NODE_ENV, ...env } = process.env;
  // Several builds may run at the same time, each into its own folder.
  const options = ["--config", "tests/browser/game.config.ts", "--bypass-lock", "--outDir", folder];
  await promisify(execFile)("npx", ["vite", "build", "--logLevel", "warn", ...options], {
    cwd: join(import.meta.dirname, "../.."),
    env: { ...env, ...settings },
  });
  const game = await serveFolder(folder);
  return {
    ...game,
    close() {
      game.close();
      rmSync(folder, { recursive: true });
    },
  };
}
