import { type Clock, minute } from "../../src/base/clock";
import { Refusal } from "../refusal";
import type { Database } from "./database";

/** PostgreSQL's error codes for invalid queries or values start like this. */
const invalidQuery = /^(2[0-3]|4)/;

/** In milliseconds without a failure. With a full disk, for example, only some queries fail. */
const recoveryTime = 5000;

/**
 * Logs when the database starts to fail, when it works again, and each minute in between how many queries have failed.
 * Callers get a 503 and may try again later.
 */
export function logFailures(database: Database, clock: Pick<Clock, "now">): Database {
  let failed = 0;
  let failedAt = 0;
  let loggedAt = 0;

  function note(reason: string): void {
    failedAt = clock.now();
    failed += 1;
    if (failed > 1 && failedAt - loggedAt < minute) return;
    loggedAt = failedAt;
    console.error(
      failed === 1 ? `The database fails: ${reason}` : `${failed} queries have failed, the last: ${reason}`,
    );
  }

  return {
    ...database,
    async query<Row>(sql: string, values?: readonly unknown[]) {
      try {
        const rows = await database.query<Row>(sql, values);
        if (failed > 0 && clock.now() - failedAt >= recoveryTime) {
          console.log(`The database works again. ${failed} queries have failed`);
          failed = 0;
        }
        return rows;
      } catch (error) {
        const { code = "", message } = error as Error & { code?: string };
        if (invalidQuery.test(code)) throw error;
        note(message || code);
        throw new Refusal(503, "unavailable", "The server has no database");
      }
    },
  };
}
