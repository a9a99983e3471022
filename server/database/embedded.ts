import { mkdirSync } from "node:fs";
import { PGlite } from "@electric-sql/pglite";
import type { Database } from "./database";
import { lockFolder } from "./lock-folder";

/** PostgreSQL inside this process, with its files in a folder. Without one it lives in memory. */
export async function openEmbedded(folder?: string): Promise<Database> {
  if (folder) mkdirSync(folder, { recursive: true });
  const unlock = folder && (await lockFolder(folder));
  const engine = await PGlite.create(folder);
  return {
    query: async <Row>(sql: string, values: readonly unknown[] = []) =>
      (await engine.query<Row>(sql, [...values])).rows,
    async close() {
      await engine.close();
      if (unlock) unlock();
    },
  };
}
