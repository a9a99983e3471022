/*
 * Connects the backend to its storage. It opens PostgreSQL or the embedded database, migrates it,
 * and only then builds the server on top. From there on the server owns the database: closing the
 * server also stops the hourly removal of old leaderboards.
 */
import type { FastifyInstance } from "fastify";
import { hour, systemClock } from "../src/base/clock";
import { createBackend } from "./backend";
import { openEmbedded } from "./database/embedded";
import { logFailures } from "./database/log-failures";
import { migrate } from "./database/migrate";
import { openPostgres } from "./database/postgres";
import { Leaderboards } from "./leaderboards";

/** Opens the backend with the database in DATABASE_URL, or else with an embedded one. */
export async function openBackend(): Promise<FastifyInstance> {
  const { DATABASE_URL, APP_ID, TRUST_PROXY, CALLS_PER_MINUTE, NEW_ACCOUNTS_PER_HOUR } = process.env;
  // systemd sets STATE_DIRECTORY to the service's own folder.
  const folder = process.env.DATA_FOLDER || process.env.STATE_DIRECTORY || ".data";
  const database = logFailures(
    DATABASE_URL ? openPostgres(DATABASE_URL) : await openEmbedded(folder),
    systemClock,
  );
  // No server exists yet whose onClose hook could close the database, so a failed migration has to
  // close it here.
  await migrate(database).catch(async ({ message, code }) => {
    await database.close();
    throw new Error(`The database can't be used: ${message || code}`);
  });
  // An unset or unreadable limit becomes NaN, and || turns that into undefined. The same happens
  // to 0, so CALLS_PER_MINUTE=0 counts as not set.
  const backend = await createBackend(database, {
    appId: APP_ID || undefined,
    trustProxy: TRUST_PROXY || undefined,
    addressCallsPerMinute: Number(CALLS_PER_MINUTE) || undefined,
    newAccountsPerHour: Number(NEW_ACCOUNTS_PER_HOUR) || undefined,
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
