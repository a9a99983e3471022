import { once } from "node:events";
import { mkdtempSync, rmSync } from "node:fs";
import { Agent, request } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { isMainThread, parentPort, Worker, workerData } from "node:worker_threads";
import { createBackend } from "../server/backend";
import type { Database } from "../server/database/database";
import { openEmbedded } from "../server/database/embedded";
import { migrate } from "../server/database/migrate";
import { openPostgres } from "../server/database/postgres";
import { Leaderboards } from "../server/leaderboards";
import { countryLeaderboards, worldLeaderboards } from "../src/backend/leaderboard-ids";
import { systemClock } from "../src/base/clock";
import { startPostgres } from "../tests/support/postgres-server";

/** Measures the server with ten thousand and with a million players, with each kind of database. */
const populations = [10_000, 1_000_000];
const seconds = 8;
const connections = 32;

const share = (sorted: readonly number[], part: number): string =>
  (sorted[Math.floor((sorted.length - 1) * part)] ?? Number.NaN).toFixed(1);

async function fill(database: Database, players: number): Promise<void> {
  const uid = "cast(md5('player' || number) as uuid)";
  const profile = `'{"name":"player_' || number || '","cc":"de","avt":"avatar_1.webp","attr":0,"ver":"1","lInfo":{"level":12.5,"cups":500}}'`;
  await database.change(
    `insert into accounts (uid, secret_hash, created_at, profile)
    select ${uid}, 'hash' || number, 0, ${profile} from generate_series(1, ${players}) number`,
  );
  await database.change(
    `insert into scores (board, uid, score, reached_at)
    select 'all', ${uid}, 1 + floor(250000 * power(random(), 4)), number from generate_series(1, ${players}) number`,
  );
  await database.query("insert into board_players (board, part, players) values ('all', 0, $1)", [players]);
  await database.change("vacuum analyze");
}

/** The median time of an uncached call, in milliseconds. */
async function medianOf(call: (turn: number) => Promise<unknown>): Promise<string> {
  const times: number[] = [];
  for (let turn = 0; turn < 200; turn++) {
    const start = performance.now();
    await call(turn);
    times.push(performance.now() - start);
  }
  return share(
    times.sort((a, b) => a - b),
    0.5,
  );
}

async function measure(name: string, players: number, open: () => Promise<Database>) {
  const database = await open();
  await migrate(database);
  await fill(database, players);
  const boards = () => new Leaderboards(database, systemClock);
  const best = await boards().list("all", 1, 100);
  const topHundred = await medianOf(() => boards().list("all", 1, 100));
  const rank = await medianOf((turn) => boards().standings(best[turn % 100]?.uid ?? "", ["all"]));

  const unlimited = Number.POSITIVE_INFINITY;
  const backend = await createBackend(database, {
    accountCallsPerMinute: unlimited,
    addressCallsPerMinute: unlimited,
  });
  await backend.listen({ port: 0 });
  const { port } = backend.server.address() as AddressInfo;
  const worker = new Worker("./scripts/run-typescript.mjs", {
    workerData: port,
    argv: ["bench/server.ts"],
  });
  const times: number[] = (await once(worker, "message"))[0];
  await backend.close();
  await database.close();
  times.sort((a, b) => a - b);
  return {
    database: name,
    players,
    "calls a second": Math.round(times.length / seconds),
    "median ms": share(times, 0.5),
    "99 % ms": share(times, 0.99),
    "top hundred ms": topHundred,
    "rank ms": rank,
  };
}

/** Simulates players who finish games: most only load the leaderboards then, some also upload a new best score. */
async function play(port: number): Promise<number[]> {
  const agent = new Agent({ keepAlive: true, maxSockets: connections });
  const times: number[] = [];
  const call = async (path: string, body?: object, token = ""): Promise<string> => {
    const start = performance.now();
    const sent = request({
      agent,
      port,
      path,
      method: body ? "POST" : "GET",
      headers: {
        "x-app-id": "nuvetta",
        "x-access-token": token,
        "content-type": "application/json",
        "accept-encoding": "gzip",
      },
    });
    sent.end(body && JSON.stringify(body));
    const [response] = await once(sent, "response");
    let text = "";
    for await (const part of response.setEncoding("latin1")) text += part;
    if (response.statusCode !== 200) throw new Error(`${path}: ${text}`);
    times.push(performance.now() - start);
    return text;
  };
  const logIn = async (player: string): Promise<string> =>
    JSON.parse(await call("/auth/api/v1/tokens/provider/secret", { secret: player })).data.token;
  const now = Date.now();
  const boardList = [worldLeaderboards(now), countryLeaderboards(now, "de")].flatMap((ids) =>
    Object.values(ids),
  );
  const query = new URLSearchParams(boardList.map((board) => ["boardList", board]));
  const info = JSON.stringify({
    name: "Ada",
    cc: "de",
    avt: "avatar_2.webp",
    ver: "1",
    lInfo: { level: 1, cups: 2 },
  });

  const end = performance.now() + seconds * 1000;
  const playOn = async (_: unknown, connection: number) => {
    for (let game = 0; performance.now() < end; ) {
      // Another player logs in every twenty games.
      const token = await logIn(`${connection} ${game}`);
      for (let last = game + 20; game < last && performance.now() < end; game++) {
        // Weekly bests are more frequent than all-time ones.
        const better = boardList.slice(game % 5 === 0 ? 0 : 4);
        const scoreList = better.map(() => Math.ceil(250_000 * Math.random() ** 4));
        if (game % 3 === 0) {
          await call(
            "/leaderboard/api/v1/score",
            { boardList: better, scoreList, delta: false, info },
            token,
          );
        }
        await call(`/leaderboard/api/v1/list/by-rank?${query}`, undefined, token);
      }
      await call(`/leaderboard/api/v1/count?boardList=all`, undefined, token);
    }
  };
  await Promise.all(Array.from({ length: connections }, playOn));
  agent.destroy();
  return times;
}

async function report(): Promise<void> {
  const results = [];
  for (const players of populations) {
    const folder = mkdtempSync(join(tmpdir(), "bench-"));
    results.push(await measure("embedded", players, () => openEmbedded(folder)));
    rmSync(folder, { recursive: true });
    const postgres = startPostgres();
    if (postgres)
      results.push(await measure("PostgreSQL", players, async () => openPostgres(postgres.address)));
    postgres?.stop();
  }
  console.table(results);
}

if (isMainThread) await report();
else parentPort?.postMessage(await play(workerData));
