import { type Clock, minute } from "../../src/base/clock";
import { Refusal } from "../refusal";
import type { Database } from "./database";

/** What is wrong with a query or its values, by the beginning of the code that PostgreSQL gives it. */
const faultOfQuery = /^(2[0-3]|4)/;

/** In milliseconds without a failure. A full disk, for one, still answers every other query. */
const calm = 5000;

/**
 * The log says once that the database fails, once that it works again, and each minute in between how many queries have
 * failed. Their callers may try again later.
 */
export function watched(database: Database, clock: Pick<Clock, "now">): Database {
  let failed = 0;
  let failedAt = 0;
  let saidAt = 0;

  function note(reason: string): void {
    failedAt = clock.now();
    failed += 1;
    if (failed > 1 && failedAt - saidAt < minute) return;
    saidAt = failedAt;
    console.error(
      failed === 1 ? `The database fails: ${reason}` : `${failed} queries have failed, the last: ${reason}`,
    );
  }

  return {
    ...database,
    async query<Row>(sql: string, values?: readonly unknown[]) {
      try {
        const rows = await database.query<Row>(sql, values);
        if (failed > 0 && clock.now() - failedAt >= calm) {
          console.log(`The database works again. ${failed} queries have failed`);
          failed = 0;
        }
        return rows;
      } catch (error) {
        const { code = "", message } = error as Error & { code?: string };
        if (faultOfQuery.test(code)) throw error;
        note(message || code);
        throw new Refusal(503, "unavailable", "The server has no database");
      }
    },
  };
}
