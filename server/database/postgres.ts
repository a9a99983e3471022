import { Pool, types } from "pg";
import { hour } from "../../src/base/clock";
import type { Database } from "./database";

const int8 = 20;
/** Two transactions got into each other's way: one of them has to begin again. */
const clashes = new Set(["40001", "40P01"]);

const patienceWithChanges = hour;

/**
 * A PostgreSQL server, or any database that speaks its protocol. A connection that has gone silent is given up after
 * some seconds, and another one takes its place. The server gives up what takes too long by then, too: otherwise such
 * queries would go on there until all its connections are taken.
 */
export function openPostgres(address: string, patience = 10_000): Database {
  const connect = (limit: number): Pool => {
    const pool = new Pool({
      connectionString: address,
      connectionTimeoutMillis: patience,
      query_timeout: limit,
      // Poolers on the way refuse a connection that asks for it from the start.
      onConnect: (client) => client.query(`set statement_timeout = ${limit}`),
      types: {
        getTypeParser: (type: number, format?: "text" | "binary") =>
          type === int8 ? Number : types.getTypeParser(type, format),
      },
    });
    // A connection that breaks while nobody uses it is replaced with the next query, which tells if there is more to it.
    return pool.on("error", () => {});
  };
  const pool = connect(patience);
  const changes = connect(patienceWithChanges);

  async function query<Row>(sql: string, values: readonly unknown[] = [], attempts = 5): Promise<Row[]> {
    try {
      return (await pool.query(sql, [...values])).rows;
    } catch (error) {
      if (attempts <= 1 || !clashes.has((error as { code?: string }).code ?? "")) throw error;
      return query(sql, values, attempts - 1);
    }
  }
  return {
    query,
    async change(sql) {
      await changes.query(sql);
    },
    async close() {
      await Promise.all([pool.end(), changes.end()]);
    },
  };
}
