/*
 * Tests the server through injected HTTP requests, from login to rate limits, once on the embedded
 * database and once on PostgreSQL if the machine has it. The tests of one run share a database, a
 * server and a clock that moves only when wound. They therefore use players and boards of their
 * own, and undo long jumps of the clock. Tests of special limits create a second server on the
 * same database.
 */
import { inspect } from "node:util";
import type { FastifyInstance } from "fastify";
import { afterAll, beforeAll, describe, expect, test, vi } from "vitest";
import { day, hour } from "../src/base/clock";
import { ManualClock } from "../tests/support/manual-clock";
import { startPostgres } from "../tests/support/postgres-server";
import { createBackend } from "./backend";
import type { Database } from "./database/database";
import { openEmbedded } from "./database/embedded";
import { migrate } from "./database/migrate";
import { openPostgres } from "./database/postgres";
import { Leaderboards } from "./leaderboards";

const paths = {
  login: "/auth/api/v1/tokens/provider/secret",
  device: "/device/api/v1/devices",
  score: "/leaderboard/api/v1/score",
  count: "/leaderboard/api/v1/count",
  list: "/leaderboard/api/v1/list/by-rank",
};

const postgres = startPostgres();
if (!postgres) console.warn("This machine has no PostgreSQL: only the server's embedded database is tested");
afterAll(() => postgres?.stop());

describe.each([
  { name: "the embedded database", open: () => openEmbedded() },
  ...(postgres ? [{ name: "PostgreSQL", open: async () => openPostgres(postgres.address) }] : []),
])("on $name", ({ open }) => {
  // Noon on the last day of a year, in local time: a month ends within the tolerance of dated
  // boards, which the test of those boards relies on.
  const clock = new ManualClock(new Date("2024-12-31T12:00").getTime());
  let database: Database;
  let app: FastifyInstance;

  beforeAll(async () => {
    database = await open();
    // Two servers start at once.
    await Promise.all([migrate(database), migrate(database)]);
    // The test of invalid calls goes over this limit with 31 uploads at once.
    app = await createBackend(database, { clock, accountCallsPerMinute: 30 });
  });
  afterAll(() => database.close());

  // Sends the content as the query of a GET or the body of a POST. A string goes out as it is,
  // which allows malformed JSON. The given headers come last, so they can replace the default
  // ones, such as the app's id. The result is the answer's JSON with the status added.
  const send = async (
    method: "GET" | "POST",
    url: string,
    content: object | string = {},
    headers: Record<string, string> = {},
  ) => {
    const response = await app.inject({
      method,
      url,
      headers: { "x-app-id": "nuvetta", "content-type": "application/json", ...headers },
      [method === "GET" ? "query" : "payload"]: content,
    });
    // Without it, browsers would hide the answer.
    expect(response.headers["access-control-allow-origin"]).toBe("*");
    return { status: response.statusCode, ...response.json() };
  };

  /** A new installation whose player has this name. */
  async function join(name: string) {
    // The secret depends on the name alone, so a name used twice in one database would give the
    // same account.
    const { uid, token } = (await send("POST", paths.login, { secret: `secret of ${name}` })).data;
    const headers = { "x-access-token": token };
    const profile = {
      name,
      cc: "de",
      avt: "avatar_3.webp",
      attr: 0,
      ver: "1",
      lInfo: { level: 2.5, cups: 60 },
    };
    return {
      uid,
      headers,
      profile,
      // Splits an object such as { c_aa: 500 } into the two parallel lists that the server
      // expects. `changes` come last, so a test can replace any field, for example with a score
      // list of the wrong length.
      upload: (scores: Record<string, unknown>, changes: object = {}) =>
        send(
          "POST",
          paths.score,
          {
            boardList: Object.keys(scores),
            scoreList: Object.values(scores),
            delta: false,
            info: JSON.stringify(profile),
            responseType: 7,
            ...changes,
          },
          headers,
        ),
      list: async (boardList: string | string[], range: object = {}) =>
        (await send("GET", paths.list, { boardList, responseType: "7", ...range }, headers)).data,
    };
  }

  test("a secret always gives the same account, whose last ten tokens stay valid for 90 days", async () => {
    const logIn = async () => (await send("POST", paths.login, { secret: "an installation" })).data;
    const first = await logIn();
    expect(first).toEqual({
      uid: expect.any(String),
      new: true,
      token: expect.any(String),
      firebaseToken: "",
      createdAtTimestamp: clock.now(),
      deviceToken: null,
    });
    const tokens = [first.token];
    for (let login = 0; login < 10; login++) {
      // Gives each token a later time than the one before. With equal times, the order of deletion
      // would depend on the tokens' hashes.
      clock.wind(1);
      const again = await logIn();
      expect(again).toMatchObject({
        uid: first.uid,
        new: false,
        createdAtTimestamp: first.createdAtTimestamp,
      });
      tokens.push(again.token);
    }
    const register = (token: string) =>
      send("POST", paths.device, { deviceToken: "push" }, { "x-access-token": token });
    const answers = await Promise.all(tokens.map(register));
    // Eleven tokens were issued and ten are kept, so only the first one is refused.
    expect(answers.map(({ status }) => status)).toEqual([401, ...Array(10).fill(200)]);
    // The last token is now exactly 90 days old, which is already too old: its time has to be
    // later than the limit, not equal to it.
    clock.wind(90 * day);
    expect((await register(tokens.at(-1))).status).toBe(401);
    clock.wind(-90 * day);
  });

  test("best scores are sorted, the earlier of two equal ones first, even if uploads arrive late or twice", async () => {
    const ada = await join("Ada");
    const bo = await join("Bo");
    const cem = await join("Cem");
    await ada.upload({ c_aa: 500, c_bb: 0 });
    clock.wind(1);
    await bo.upload({ c_aa: 900 });
    await cem.upload({ c_aa: 500 });
    clock.wind(1);
    // A lower score must replace neither Ada's 500 nor its time, or she would fall behind Cem.
    await ada.upload({ c_aa: 300 });
    // Cem's repeated upload changes nothing: Bo leads with 900, and Ada reached 500 a millisecond
    // before Cem.
    expect((await cem.upload({ c_aa: 500 })).data).toEqual({
      c_aa: { boardId: "c_aa", uid: cem.uid, rank: 3, score: 500, info: JSON.stringify(cem.profile) },
    });

    const { c_aa, c_bb } = await ada.list(["c_aa", "c_bb"]);
    // A score of 0 makes no entry.
    expect(c_bb).toEqual([]);
    expect(c_aa).toMatchObject([
      { uid: bo.uid, rank: 1, score: 900 },
      { uid: ada.uid, rank: 2, score: 500 },
      { uid: cem.uid, rank: 3, score: 500 },
    ]);
    // Starting at rank 2 with a count of 1 leaves Ada's entry alone. Her rank stays 2, although
    // she is first in this answer.
    expect(await ada.list("c_aa", { minRank: "2", count: "1" })).toEqual({ c_aa: [c_aa[1]] });
    const counts = await send("GET", paths.count, { boardList: ["c_aa", "c_bb", "none"] }, ada.headers);
    // "none" isn't a board's name and is left out, while the empty board counts 0.
    expect(counts.data).toEqual({ c_aa: 3, c_bb: 0 });
  });

  test("an uploaded profile appears on all boards, and is treated as plain text", async () => {
    const dee = await join("Dee");
    await dee.upload({ c_cc: 100 });
    // Combines a quote with SQL, markup, a null character, half of a surrogate pair and Arabic
    // letters. It has to come back unchanged.
    const name = `'); drop table scores; --<b>\u0000\ud83d ${"ش".repeat(20)}`;
    const info = JSON.stringify({ ...dee.profile, name, more: "x".repeat(1000) });
    // Adding 0 to the score of 100 changes only the profile. On c_dd, where Dee has no score, it
    // must not create an entry, hence the rank of -1.
    const changed = await dee.upload({ c_cc: 0, c_dd: 0 }, { delta: true, info });
    expect(changed.data.c_dd).toMatchObject({ rank: -1, score: 0 });

    const { c_cc, c_dd } = await dee.list(["c_cc", "c_dd"]);
    expect(c_dd).toEqual([]);
    expect(c_cc).toMatchObject([{ score: 100 }]);
    // The extra field `more` is gone: only the known fields of a profile are kept.
    expect(JSON.parse(c_cc[0].info)).toEqual({ ...dee.profile, name });
  });

  test("a banned player can't return to a board", async () => {
    const [gil, ren] = [await join("Gil"), await join("Ren")];
    for (const player of [gil, ren]) await player.upload({ c_gg: 700 });
    await database.query("update accounts set banned = true where uid = $1", [gil.uid]);
    await database.query("delete from scores where uid = $1", [gil.uid]);
    // The upload is answered as if there were no score, without an error.
    expect((await gil.upload({ c_gg: 800 })).data.c_gg).toMatchObject({ rank: -1, score: 0 });
    expect((await ren.list("c_gg")).c_gg).toMatchObject([{ uid: ren.uid, rank: 1 }]);
  });

  test("dated boards exist in their period, with two days' tolerance for time zones, and are deleted later", async () => {
    const eve = await join("Eve");
    // The date is the end of the period: m@#20250101 is the board of December, and w@#20250106
    // that of the week from 30 December.
    const boards = ["all", "m@#20250101", "w@#20250106", "cm_de@#20250101", "cw_de@#20250106", "c_de"];
    // January's board begins tomorrow, and the other week ended yesterday, so both are within two
    // days.
    const near = ["m@#20250201", "w@#20241230"];
    const far = ["w@#20250113", "m@#20241201", "cw_de@#20250107", "c_deu", "all'", "x_de"];
    const scores = [...boards, ...near, ...far].slice(0, 12).map((board) => [board, 50]);
    const uploaded = await eve.upload(Object.fromEntries(scores));
    // Boards outside their period are left out of the answer, and the others are still stored.
    // Only a call without any valid board fails, as the next one shows.
    expect(Object.keys(uploaded.data).sort()).toEqual([...boards, ...near].sort());
    expect(await eve.upload({ "w@#20250113": 50 })).toMatchObject({ status: 400 });

    // It's now 19 February. The week that ended on 30 December is old enough to be deleted, but
    // January's board, which ended 18 days ago, has to stay, like the board without a date.
    clock.wind(50 * day);
    await new Leaderboards(database, clock).dropOld();
    clock.wind(-50 * day);
    const { all, "w@#20241230": oldWeek, "m@#20250201": nextMonth } = await eve.list([...boards, ...near]);
    expect([all.length, oldWeek.length, nextMonth.length]).toEqual([1, 0, 1]);
  });

  test("invalid calls are refused with a message, and change nothing", async () => {
    const flo = await join("Flo");
    const refused = [
      ...[-1, 1.5, 10_000_001, "7", null].map((score) => flo.upload({ c_ff: score })),
      flo.upload({ c_ff: 5 }, { scoreList: [] }),
      flo.upload({ c_ff: 5 }, { info: "{}" }),
      flo.upload({ c_ff: 5 }, { info: JSON.stringify({ ...flo.profile, name: "x".repeat(101) }) }),
      flo.upload({ c_ff: 5 }, { info: '{"lInfo":{"level":1e999}}' }),
      send("POST", paths.device, { model: "ж".repeat(1000) }, flo.headers),
      send("POST", paths.login, { secret: "" }),
      send("POST", paths.login, "{"),
      send("GET", paths.list, { boardList: "all", count: "101" }, flo.headers),
    ];
    for (const answer of await Promise.all(refused)) {
      expect(answer).toEqual({ status: 400, error: { code: "bad_request", message: expect.any(String) } });
    }
    // None of the refused uploads left a score.
    expect(await flo.list("c_ff")).toEqual({ c_ff: [] });
    expect((await send("GET", paths.count, { boardList: "all" })).status).toBe(401);
    // The token names an existing account, but its hash isn't stored, so the account's id alone
    // doesn't let anyone in.
    expect(
      (await send("GET", paths.count, { boardList: "all" }, { "x-access-token": `${flo.uid}.x` })).status,
    ).toBe(401);
    expect((await send("POST", paths.login, { secret: "s" }, { "x-app-id": "other" })).status).toBe(403);
    expect((await send("GET", "/elsewhere")).status).toBe(404);

    const statuses = await Promise.all(Array.from({ length: 31 }, () => flo.upload({ c_ff: 5 })));
    // The answers may be in any order.
    expect(statuses.map(({ status }) => status)).toContain(429);
    // After a minute, the account may make calls again.
    clock.wind(60_000);
    expect((await flo.upload({ c_ff: 5 })).status).toBe(200);
  });

  test("an address with too many new accounts can't create more, but existing ones can log in", async () => {
    // Counts new accounts on its own, so the accounts of other tests don't use up its limit of
    // two.
    const strict = await createBackend(database, { clock, newAccountsPerHour: 2 });
    const logIn = async (secret: string) => {
      const headers = { "x-app-id": "nuvetta" };
      return (await strict.inject({ method: "POST", url: paths.login, headers, payload: { secret } }))
        .statusCode;
    };
    for (const secret of ["gus", "hal"]) expect(await logIn(secret)).toBe(200);
    // Ida would be the third new account. Gus has one already, and the limit is only checked
    // before an account is created.
    expect([await logIn("ida"), await logIn("gus")]).toEqual([429, 200]);
    clock.wind(hour);
    expect(await logIn("ida")).toBe(200);
    clock.wind(-hour);
  });

  test("load balancers can check the server's health without the game's headers", async () => {
    expect((await app.inject("/health")).statusCode).toBe(200);
  });

  test("database errors are logged without players' data", async () => {
    const { headers } = await join("Jon");
    const report = vi.spyOn(console, "error").mockImplementation(() => {});
    // "not valid" skips the rows that exist already, but new ones are checked, so storing any
    // device fails from here on.
    await database.change("alter table devices add constraint no_room check (false) not valid");
    expect(await send("POST", paths.device, { deviceToken: "push-token" }, headers)).toMatchObject({
      status: 500,
    });
    // The tests share the table, so the constraint has to go again.
    await database.change("alter table devices drop constraint no_room");
    // Without a depth limit, since data could hide in a nested field of the error.
    const reported = inspect(report.mock.calls, { depth: null });
    expect(reported).toContain(paths.device);
    expect(reported).toContain('violates check constraint "no_room"');
    expect(reported).not.toContain("push-token");
    report.mockRestore();
  });

  test("only trusted proxies can tell a caller's address, not the callers themselves", async () => {
    const proxied = await createBackend(database, {
      clock,
      addressCallsPerMinute: 2,
      trustProxy: "10.0.0.0/8, ::1",
    });
    // Makes three calls that each claim another address at the start of the header. If the server
    // believed them, each would count separately and none would get 429. A 404 means that the call
    // was let through, as "/" has no route.
    const callsFrom = async (remoteAddress: string, added = "", backend = proxied) => {
      const statuses = [];
      for (const invented of ["1.1.1.1", "2.2.2.2", "3.3.3.3"]) {
        const headers = { "x-app-id": "nuvetta", "x-forwarded-for": invented + added };
        statuses.push((await backend.inject({ url: "/", remoteAddress, headers })).statusCode);
      }
      return statuses;
    };
    expect(await callsFrom("::ffff:10.0.0.1", ", 7.7.7.7")).toEqual([404, 404, 429]);
    expect(await callsFrom("::1", ", 8.8.8.8, 10.0.0.2")).toEqual([404, 404, 429]);
    expect(await callsFrom("9.9.9.9")).toEqual([404, 404, 429]);
    // The same IPv4 address in its IPv6 form shares the count that the calls before have used up.
    expect(await callsFrom("::ffff:9.9.9.9")).toEqual([429, 429, 429]);
    // A household can use any address with its own prefix.
    expect(await callsFrom("2001:db8:0:7::1")).toEqual([404, 404, 429]);
    // The first four groups are the same as before, so both addresses count as one caller. The
    // next call differs in the fourth group and starts anew.
    expect(await callsFrom("2001:db8:0:7:5:5:5:5")).toEqual([429, 429, 429]);
    expect(await callsFrom("2001:db8:0:8::1")).toEqual([404, 404, 429]);

    const behindLocalProxy = await createBackend(database, { clock, addressCallsPerMinute: 2 });
    // Without a list of proxies, one on the same machine is believed, so the three addresses count
    // separately.
    expect(await callsFrom("127.0.0.1", "", behindLocalProxy)).toEqual([404, 404, 404]);
  });
});
