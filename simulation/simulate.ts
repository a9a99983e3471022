/*
 * Spreads the games over one worker per available thread and merges their results into two tables.
 * The main thread and the workers run this same module: the main thread starts the workers, and
 * each worker posts its share back as one message. Each worker computes the numbers of games and
 * workers again, so it needs the same arguments and thread count, or games would be left out or
 * played twice.
 */
import { once } from "node:events";
import { availableParallelism } from "node:os";
import { isMainThread, parentPort, Worker, workerData } from "node:worker_threads";
import { endlessDefaultCurve } from "../src/puzzle/difficulty/difficult-curves";
import { dealings, type GameResult, simulateGame } from "./simulate-games";

/** Plays endless games without a canvas, and prints statistics. The argument is the number of games. */
const gameCount = Number(process.argv[2] ?? 10_000);
const workerCount = availableParallelism();

type ResultsByDealing = Map<string, GameResult[]>;

/** Most games use the default dealing. */
const gamesOf = (name: string): number =>
  Math.ceil(gameCount * (name === endlessDefaultCurve.name ? 0.8 : 0.2 / (dealings.length - 1)));

/** A game's number is its seed. */
function playShare(worker: number): ResultsByDealing {
  return new Map(
    dealings.map((dealing) => {
      const results: GameResult[] = [];
      // With 8 workers, worker 3 plays games 3, 11, 19 and so on. A worker whose number isn't
      // below the count of games returns an empty list.
      for (let game = worker; game < gamesOf(dealing.name); game += workerCount) {
        results.push(simulateGame(dealing, game));
      }
      return [dealing.name, results];
    }),
  );
}

async function report(): Promise<void> {
  const start = performance.now();
  const shares = await Promise.all(
    Array.from({ length: workerCount }, async (_, share) => {
      const worker = new Worker("./scripts/run-typescript.mjs", {
        workerData: share,
        argv: ["simulation/simulate.ts", ...process.argv.slice(2)],
      });
      // `once` resolves to the array of the event's arguments, and rejects if the worker emits an
      // error, which makes the whole report fail.
      const [results]: ResultsByDealing[] = await once(worker, "message");
      return results;
    }),
  );
  const resultsOf = (name: string) => shares.flatMap((share) => share?.get(name) ?? []);

  console.table(Object.fromEntries(dealings.map(({ name }) => [name, lengthsAndScores(resultsOf(name))])));
  console.log(`How often a tray ends the game, by level of ${endlessDefaultCurve.name}:`);
  console.table(endsByLevel(resultsOf(endlessDefaultCurve.name)));
  console.log(`${((performance.now() - start) / 1000).toFixed(1)} s on ${workerCount} threads`);
}

function lengthsAndScores(results: readonly GameResult[]) {
  const drops = results.map(({ steps }) => steps).sort((a, b) => a - b);
  const scores = results.map(({ score }) => score).sort((a, b) => a - b);
  // Of 11 results, 0.5 picks index 5 and 0.9 picks index 9. Without results, this is `undefined`.
  const at = (sorted: readonly number[], share: number) => sorted[Math.floor((sorted.length - 1) * share)];
  // The space after the second "90 %" makes it a separate key; otherwise the scores would
  // overwrite the drops.
  return {
    games: results.length,
    "drops: median": at(drops, 0.5),
    "90 %": at(drops, 0.9),
    longest: at(drops, 1),
    "score: median": at(scores, 0.5),
    "90 % ": at(scores, 0.9),
    highest: at(scores, 1),
  };
}

function endsByLevel(results: readonly GameResult[]) {
  const levels = new Map<string, { trays: number; ends: number }>();
  for (const { levels: dealt } of results) {
    for (const [tray, name] of dealt.entries()) {
      const level = levels.get(name) ?? { trays: 0, ends: 0 };
      level.trays++;
      // Only the last tray ended the game. With 3 ends in 400 trays, a level gets 0.75 per 100.
      if (tray === dealt.length - 1) level.ends++;
      levels.set(name, level);
    }
  }
  return Object.fromEntries(
    Array.from(levels, ([name, { trays, ends }]) => [
      name,
      { trays, "ends per 100": Number(((100 * ends) / trays).toFixed(2)) },
    ]),
  );
}

if (isMainThread) await report();
else parentPort?.postMessage(playShare(workerData));
