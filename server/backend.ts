import cors from "@fastify/cors";
import Fastify, { type FastifyInstance, type FastifyRequest, type FastifyTypeProvider } from "fastify";
import { type GenericSchema, type InferOutput, safeParse, summarize } from "valibot";
import { type Clock, hour, minute, systemClock } from "../src/base/clock";
import { Accounts } from "./accounts";
import { CallLimits, householdOf } from "./call-limits";
import { CompressedAnswers } from "./compressed-answers";
import type { Database } from "./database/database";
import { Leaderboards } from "./leaderboards";
import { Refusal } from "./refusal";
import { countSchema, deviceSchema, listSchema, loginSchema, uploadSchema } from "./requests";
import { listLength } from "./top-lists";

interface BackendOptions {
  /** The deployment's short name, which every call sends. */
  readonly appId?: string;
  /** The proxies whose X-Forwarded-For header is trusted. By default, only this machine's own. */
  readonly trustProxy?: string;
  readonly accountCallsPerMinute?: number;
  /** High, since a whole town may share one address. */
  readonly addressCallsPerMinute?: number;
  /** From one address. A whole school may start playing in the same hour. */
  readonly newAccountsPerHour?: number;
  readonly clock?: Pick<Clock, "now">;
}

interface Schemas extends FastifyTypeProvider {
  validator: this["schema"] extends GenericSchema ? InferOutput<this["schema"]> : unknown;
}

/** In milliseconds, for receiving a whole request. The game doesn't wait longer than that for an answer. */
const requestTimeout = 20_000;
/** For load balancers, without a limit. All other calls come from the game. */
const health = "/health";

/** The five calls of the game: an account, its device, and the leaderboards. */
export async function createBackend(
  database: Database,
  {
    appId = "nuvetta",
    trustProxy = "loopback",
    accountCallsPerMinute = 120,
    addressCallsPerMinute = 6000,
    newAccountsPerHour = 1000,
    clock = systemClock,
  }: BackendOptions = {},
): Promise<FastifyInstance> {
  const accounts = new Accounts(database, clock);
  const boards = new Leaderboards(database, clock);
  const addressLimits = new CallLimits(addressCallsPerMinute, minute);
  const accountLimits = new CallLimits(accountCallsPerMinute, minute);
  const newAccountLimits = new CallLimits(newAccountsPerHour, hour);

  const limits = { bodyLimit: 16_384, requestTimeout, http: { headersTimeout: requestTimeout } };
  const app = Fastify({ trustProxy, ...limits }).withTypeProvider<Schemas>();
  app.setValidatorCompiler<GenericSchema>(({ schema }) => (data) => {
    const { success, output, issues } = safeParse(schema, data);
    return success ? { value: output } : { error: new Refusal(400, "bad_request", summarize(issues)) };
  });
  app.setErrorHandler<Error & { statusCode?: number }>((error, { method, url }, reply) => {
    const { statusCode = 500, message } = error;
    if (statusCode < 500 || error instanceof Refusal) {
      const code = error instanceof Refusal ? error.code : "bad_request";
      return reply.code(statusCode).send({ error: { code, message } });
    }
    // Log only the stack: database errors also contain the values, such as names and push tokens.
    console.error(`${method} ${url.split("?", 1)[0]}:`, error.stack);
    return reply.code(500).send({ error: { code: "internal", message: "The server has failed" } });
  });
  app.setNotFoundHandler(() => {
    throw new Refusal(404, "not_found", "There is no such call");
  });

  // First, since browsers hide any response without these headers, even errors. Safe for all origins: no call uses cookies.
  await app.register(cors, { origin: "*", maxAge: 86_400 });
  app.addHook("onRequest", async ({ headers, ip, routeOptions }) => {
    if (routeOptions.url === health) return;
    if (headers["x-app-id"] !== appId) throw new Refusal(403, "wrong_app", "Another app's server");
    addressLimits.count(householdOf(ip), clock.now());
  });
  /** Returns the id of the calling account. */
  const caller = async ({ headers }: FastifyRequest) => {
    const uid = await accounts.ownerOf(String(headers["x-access-token"] ?? ""));
    accountLimits.count(uid, clock.now());
    return uid;
  };

  app.get(health, async () => {
    await database.query("select 1");
    return { data: "ok" };
  });

  app.post(
    "/auth/api/v1/tokens/provider/secret",
    { schema: { body: loginSchema } },
    async ({ body, ip }) => ({
      data: await accounts.logIn(body.secret, () => newAccountLimits.count(householdOf(ip), clock.now())),
    }),
  );

  app.post("/device/api/v1/devices", { schema: { body: deviceSchema } }, async (request) => {
    const uid = await caller(request);
    await accounts.registerDevice(uid, request.body);
    return { data: { uid } };
  });

  app.get("/leaderboard/api/v1/count", { schema: { querystring: countSchema } }, async (request) => {
    await caller(request);
    return { data: await boards.countPlayers(boards.open(request.query.boardList)) };
  });

  app.post("/leaderboard/api/v1/score", { schema: { body: uploadSchema } }, async (request) => {
    const uid = await caller(request);
    const { boardList, scoreList, delta, info } = request.body;
    const open = boards.open(boardList);
    if (open.length === 0) throw new Refusal(400, "no_such_board", "None of these boards exists today");
    if (info) await accounts.setProfile(uid, info);
    for (const board of open) {
      await boards.addScore(uid, board, delta ? 0 : (scoreList[boardList.indexOf(board)] ?? 0));
    }
    return { data: await boards.standings(uid, open) };
  });

  const compressed = new CompressedAnswers();
  app.get(
    "/leaderboard/api/v1/list/by-rank",
    { schema: { querystring: listSchema } },
    async (request, reply) => {
      await caller(request);
      const { boardList, minRank, count } = request.query;
      const open = boards.open(boardList);
      const lists = await Promise.all(open.map((board) => boards.list(board, minRank, count)));
      const answer = () => ({ data: Object.fromEntries(open.map((board, index) => [board, lists[index]])) });
      // Other ranges are read from the database each time.
      const isKept = minRank === 1 && count === listLength;
      if (!isKept || !request.headers["accept-encoding"]?.includes("gzip")) return answer();
      reply.type("application/json; charset=utf-8").header("Content-Encoding", "gzip");
      return compressed.compress(`${open}`, lists, answer);
    },
  );

  return app;
}
