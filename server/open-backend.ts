import type { FastifyInstance } from "fastify";
import { hour, systemClock } from "../src/base/clock";
import { createBackend } from "./backend";
import { openEmbedded } from "./database/embedded";
import { migrate } from "./database/migrate";
import { openPostgres } from "./database/postgres";
import { watched } from "./database/watched";
import { Leaderboards } from "./leaderboards";

/** The backend on the database that the environment names, or else on one in the folder `.data`. */
export async function openBackend(): Promise<FastifyInstance> {
  const { DATABASE_URL, DATA_FOLDER = ".data", APP_ID, TRUST_PROXY } = process.env;
  const database = watched(
    DATABASE_URL ? openPostgres(DATABASE_URL) : await openEmbedded(DATA_FOLDER),
    systemClock,
  );
  await migrate(database).catch(async (error) => {
    await database.close();
    throw error;
  });
  const backend = await createBackend(database, {
    ...(APP_ID ? { appId: APP_ID } : {}),
    trustProxy: TRUST_PROXY,
  });

  const boards = new Leaderboards(database, systemClock);
  const tidyUp = () =>
    boards.dropOld().catch((error) => console.error("Old leaderboards couldn't be dropped:", error));
  const tidying = setInterval(tidyUp, hour).unref();
  backend.addHook("onClose", async () => {
    clearInterval(tidying);
    await database.close();
  });
  return backend;
}
