/*
 * Shares the activities out among worker threads that run this same module, then prints a table of
 * their difficulty and merges them into the game's list. The main thread runs report, while each
 * worker runs designShare and posts its result as one message. A worker is told only the number of
 * its share and works out the ids itself, so both sides need the same arguments.
 */
import { once } from "node:events";
import { readFileSync, writeFileSync } from "node:fs";
import { availableParallelism } from "node:os";
import { isMainThread, parentPort, Worker, workerData } from "node:worker_threads";
import packs from "../../src/activity/activity-packs.json";
import { type BAActivity, guideActivityId } from "../../src/activity/rules/activity";
import { getIndex, getOffset, oneWeek } from "../../src/activity/rules/activity-cursor";
import { activityListPath } from "../../src/activity/rules/activity-list";
import { type DesignedLevel, designActivity, type Jigsaw } from "./design-activity";

/**
 * Generates the levels of all activities, or only of those whose numbers are given, stores them for the game, and prints
 * how hard they are.
 */
const wanted = process.argv.slice(2);
const ids = wanted.length > 0 ? wanted : Object.keys(packs);
const workerCount = Math.min(ids.length, availableParallelism());

type Designed = ReturnType<typeof designActivity>;

/** The levels whose pictures are included in the game, and some of its square levels. */
function readJigsaws(): Jigsaw[] {
  const read = (name: string) => JSON.parse(readFileSync(`public/assets/levels/${name}.json`, "utf8"));
  const pictures: { id: number; candidates: unknown[] }[] = read("block_jigsaw_configs");
  const squares: string[] = read("local_v3").candidates.filter((id: string) => !id.startsWith("jigsaw_"));
  // Pictures must come first, since designActivity skips the first 25 entries for the guide. A
  // square level has as many pieces as its id has different characters besides commas: "aab,bc"
  // would count as 3.
  return [
    ...pictures.slice(0, 50).map(({ id, candidates }) => ({ id: `jigsaw_${id}`, pieces: candidates.length })),
    ...squares
      .filter((_, index) => index % 40 === 0)
      .map((id) => ({ id, pieces: new Set(id.replaceAll(",", "")).size })),
  ];
}

function designShare(worker: number): Designed[] {
  const jigsaws = readJigsaws();
  // Deals the ids out in turn: with 3 workers and 7 ids, worker 0 gets those at 0, 3 and 6.
  return ids.filter((_, index) => index % workerCount === worker).map((id) => designActivity(id, jigsaws));
}

async function report(): Promise<void> {
  const shares = await Promise.all(
    Array.from({ length: workerCount }, async (_, share) => {
      const worker = new Worker("./scripts/run-typescript.mjs", {
        workerData: share,
        argv: ["simulation/activities/activities.ts", ...wanted],
      });
      // once rejects if the worker emits an error first, so a failed worker ends the report before
      // the list is written.
      const [designed]: Designed[][] = await once(worker, "message");
      return designed ?? [];
    }),
  );
  // The shares interleave the ids. They are compared as numbers, because as text "10" would come
  // before "9".
  const designed = shares.flat().sort((a, b) => Number(a.activity.id) - Number(b.activity.id));
  console.log("Games won in per cent, and the median number of pieces that a casual winner places:");
  console.table(
    Object.fromEntries(
      designed.flatMap(({ activity, levels }) =>
        levels.map((level, index) => [`${activity.id}, level ${index + 1}`, lineOf(level)]),
      ),
    ),
  );
  write(designed.map(({ activity }) => activity));
}

/** Updates these activities in the game's list, and keeps the others. */
function write(designed: readonly BAActivity[]): void {
  const file = `public/${activityListPath}`;
  const written: BAActivity[] = JSON.parse(readFileSync(file, "utf8"));
  // The last entry with an id wins in a Map, so the designed activities have to follow the written
  // ones to replace them.
  const byId = new Map([...written, ...designed].map((activity) => [activity.id, activity]));
  const list = [...byId.values()].sort((a, b) => Number(a.id) - Number(b.id));
  writeFileSync(file, `[\n${list.map((activity) => JSON.stringify(activity)).join(",\n")}\n]\n`);
  const activityCount = list.filter(({ id }) => id !== guideActivityId).length;
  // The guide isn't counted. A new rotation is suggested only if the last one has a different
  // count.
  if (activityCount === oneWeek.rotations.at(-1)?.activityCount) return;
  const firstSlot = getOffset(oneWeek, Date.now()) - getIndex(oneWeek, Date.now());
  console.log(
    `Add this rotation to oneWeek in activity-cursor.ts: { firstSlot: ${firstSlot}, activityCount: ${activityCount} }`,
  );
}

function lineOf({ level, difficulty }: DesignedLevel) {
  const { type, score, collections = [], levelId, board } = level;
  const goal = score ?? collections.map(({ id, total }) => `${total} of item ${id}`).join(", ");
  // Jigsaw levels have no difficulty, and spreading undefined adds no columns.
  return {
    kind: type,
    goal: type === "jigsaw" ? levelId : goal,
    "filled cells": Object.keys(board).length,
    ...difficulty,
  };
}

if (isMainThread) await report();
else parentPort?.postMessage(designShare(workerData));
