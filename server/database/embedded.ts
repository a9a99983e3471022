import { PGlite } from "@electric-sql/pglite";
import { hour } from "../../src/base/clock";
import type { Database } from "./database";
import { lockFolder } from "./lock-folder";

/** PostgreSQL inside this process, with its files in a folder. Without one it lives in memory. */
export async function openEmbedded(folder?: string): Promise<Database> {
  const unlock = folder ? lockFolder(folder) : () => {};
  const engine = await PGlite.create(folder).catch((error) => {
    unlock();
    throw error;
  });
  // Inside a process it has nobody who clears up and counts its rows by themselves.
  const upkeep = setInterval(() => {
    engine
      .exec("vacuum analyze")
      .catch((error) => console.error("The database couldn't be cleared up:", error));
  }, hour).unref();
  return {
    query: async <Row>(sql: string, values: readonly unknown[] = []) =>
      (await engine.query<Row>(sql, [...values])).rows,
    async change(sql) {
      await engine.exec(sql);
    },
    async close() {
      clearInterval(upkeep);
      await engine.close();
      unlock();
    },
  };
}
