import { Pool, types } from "pg";
import { hour } from "../../src/base/clock";
import type { Database } from "./database";

const int8 = 20;
/** Error codes of transactions that conflicted with another one and have to be repeated. */
const conflicts = new Set(["40001", "40P01"]);

const timeoutOfChanges = hour;

/**
 * Connects to a PostgreSQL server, or to any database with its protocol. Connections that stop answering are replaced after
 * the timeout. The server also cancels queries after that time: otherwise they would go on until all its connections are in
 * use.
 */
export function openPostgres(address: string, timeout = 10_000): Database {
  const connect = (limit: number): Pool => {
    const pool = new Pool({
      connectionString: address,
      connectionTimeoutMillis: timeout,
      query_timeout: limit,
      // Not as a connection parameter: connection poolers refuse that.
      onConnect: (client) => client.query(`set statement_timeout = ${limit}`),
      types: {
        getTypeParser: (type: number, format?: "text" | "binary") =>
          type === int8 ? Number : types.getTypeParser(type, format),
      },
    });
    // Ignores broken idle connections: the next query opens a new one, or fails with the reason.
    return pool.on("error", () => {});
  };
  const pool = connect(timeout);
  const changes = connect(timeoutOfChanges);

  async function query<Row>(sql: string, values: readonly unknown[] = [], attempts = 5): Promise<Row[]> {
    try {
      return (await pool.query(sql, [...values])).rows;
    } catch (error) {
      if (attempts <= 1 || !conflicts.has((error as { code?: string }).code ?? "")) throw error;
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
