import { PGlite } from "@electric-sql/pglite";
import { hour } from "../../src/base/clock";
import type { Database } from "./database";
import { lockFolder } from "./lock-folder";

/** PostgreSQL inside this process, with its files in a folder, or in memory without one. */
export async function openEmbedded(folder?: string): Promise<Database> {
  const unlock = folder ? lockFolder(folder) : () => {};
  const engine = await PGlite.create(folder).catch((error) => {
    unlock();
    throw error;
  });
  // The embedded database has no autovacuum.
  const upkeep = setInterval(() => {
    engine
      .exec("vacuum analyze")
      .catch((error) => console.error("The database couldn't be vacuumed:", error));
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
