import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { resolve } from "node:path";
import { text } from "node:stream/consumers";
import type { TestProject } from "vitest/node";
import { buildGame, type ServedGame, serveFolder } from "./build-game";

declare module "vitest" {
  interface ProvidedContext {
    address: string;
    /** The game's folder. */
    folder: string;
    /** The address of the server that builds games with other settings. */
    builder: string;
  }
}

/** Builds the game and serves it to all tests. GAME is the folder of an existing build. */
export default async function serveGame(project: TestProject): Promise<() => Promise<void>> {
  const game = process.env.GAME ? await serveFolder(process.env.GAME) : await buildGame();
  const others = new Map<string, Promise<ServedGame>>();
  const builder = createServer(async (request, response) => {
    const settings = await text(request);
    const other = others.get(settings) ?? buildGame(JSON.parse(settings));
    others.set(settings, other);
    await other.then(
      (built) => response.end(JSON.stringify(built)),
      (error) => response.writeHead(500).end(String(error)),
    );
  });
  await new Promise<void>((listens) => void builder.listen(0, listens));
  project.provide("address", game.address);
  project.provide("folder", resolve(game.folder));
  project.provide("builder", `http://localhost:${(builder.address() as AddressInfo).port}`);
  return async () => {
    builder.close();
    const built = await Promise.allSettled(others.values());
    for (const other of built) if (other.status === "fulfilled") other.value.close();
    game.close();
  };
}
