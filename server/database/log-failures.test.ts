/*
 * Runs `logFailures` over a mocked `query` and compares the lines that reach the console. `fail`
 * makes all later queries reject, until `mockResolvedValue` lets them succeed again. Time passes
 * only when a test winds the manual clock, so minutes of failures take no real waiting.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { second } from "../../src/base/clock";
import { ManualClock } from "../../tests/support/manual-clock";
import { createBackend } from "../backend";
import { logFailures } from "./log-failures";

function setUp() {
  const clock = new ManualClock();
  const lines: string[] = [];
  // Errors and recoveries go to one list, which also shows their order.
  for (const kind of ["error", "log"] as const)
    vi.spyOn(console, kind).mockImplementation((line) => void lines.push(line));
  onTestFinished(() => void vi.restoreAllMocks());
  const query = vi.fn(async () => []);
  const fail = (message: string, code: string) =>
    query.mockRejectedValue(Object.assign(new Error(message), { code }));
  const database = logFailures({ query, change: async () => {}, close: async () => {} }, clock);
  return { clock, lines, query, fail, database };
}

test("the log has a line when the database fails, one a minute while it does, and one when it works again", async () => {
  const { clock, lines, query, fail, database } = setUp();
  const backend = await createBackend(database, { clock });
  const checkHealth = async () => (await backend.inject("/health")).statusCode;
  expect(await checkHealth()).toBe(200);

  fail("connect ECONNREFUSED", "ECONNREFUSED");
  for (let call = 0; call < 100; call++) {
    expect(await checkHealth()).toBe(503);
    clock.wind(second);
  }
  query.mockResolvedValue([]);
  for (let call = 0; call < 10; call++) {
    expect(await checkHealth()).toBe(200);
    clock.wind(second);
  }
  // Failures come at seconds 0 to 99. The first is logged at once, the 61st a minute later, and
  // the next line would be due at 120. Successes start at second 100, but only the one at 104 is
  // five seconds after the last failure and reports the recovery.
  expect(lines).toEqual([
    "The database fails: connect ECONNREFUSED",
    "61 queries have failed, the last: connect ECONNREFUSED",
    "The database works again. 100 queries have failed",
  ]);
});

test("a database that fails only for some queries is logged once", async () => {
  const { clock, lines, query, fail, database } = setUp();
  for (let turn = 0; turn < 50; turn++) {
    fail("could not extend file: No space left on device", "53100");
    await expect(database.query("insert")).rejects.toThrow("no database");
    query.mockResolvedValue([]);
    await database.query("select");
    clock.wind(second);
  }
  // Each success follows its failure at the same moment, so the five seconds without a failure
  // never pass, and 50 seconds are too short for the line of the next minute.
  expect(lines).toHaveLength(1);
});

test("an invalid query is reported by its caller, not here", async () => {
  const { lines, fail, database } = setUp();
  // Codes that start with 23 are rethrown unchanged and not counted as failures.
  fail("violates check constraint", "23514");
  await expect(database.query("insert")).rejects.toThrow("violates");
  expect(lines).toEqual([]);
});
