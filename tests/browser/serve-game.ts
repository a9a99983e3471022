import { resolve } from "node:path";
import type { TestProject } from "vitest/node";
import { buildGame, buildInto, serveFolder } from "./build-game";

declare module "vitest" {
  interface ProvidedContext {
    address: string;
    /** Where it lies. */
    folder: string;
    /** The game of a deployment that has the testers' tools, and their code. */
    testers: { readonly address: string; readonly folder: string; readonly code: string };
  }
}

/** Serves the game to all tests, as it is now. GAME names the folder of one that is built already. */
export default async function serveGame(project: TestProject): Promise<() => void> {
  const code = "123456";
  if (!process.env.GAME) await buildInto("dist");
  const [game, testersGame] = await Promise.all([
    serveFolder(process.env.GAME ?? "dist"),
    buildGame({ VITE_DEBUG_CODE: code }),
  ]);
  project.provide("address", game.address);
  project.provide("folder", resolve(game.folder));
  project.provide("testers", { address: testersGame.address, folder: testersGame.folder, code });
  return () => {
    game.close();
    testersGame.close();
  };
}
