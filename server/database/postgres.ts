import { Pool, types } from "pg";
import type { Database } from "./database";

const int8 = 20;
/** Two transactions got into each other's way: one of them has to begin again. */
const clashes = new Set(["40001", "40P01"]);

/** A PostgreSQL server, or any database that speaks its protocol. */
export function openPostgres(address: string): Database {
  const pool = new Pool({
    connectionString: address,
    types: {
      getTypeParser: (type: number, format?: "text" | "binary") =>
        type === int8 ? Number : types.getTypeParser(type, format),
    },
  });
  // A connection that breaks while nobody uses it is replaced with the next query.
  pool.on("error", (error) => console.error("The database closed a connection:", error.message));

  async function query<Row>(sql: string, values: readonly unknown[] = [], attempts = 5): Promise<Row[]> {
    try {
      return (await pool.query(sql, [...values])).rows;
    } catch (error) {
      if (attempts <= 1 || !clashes.has((error as { code?: string }).code ?? "")) throw error;
      return query(sql, values, attempts - 1);
    }
  }
  return { query, close: () => pool.end() };
}
