import { once } from "node:events";
import { readFileSync, writeFileSync } from "node:fs";
import { availableParallelism } from "node:os";
import { isMainThread, parentPort, Worker, workerData } from "node:worker_threads";
import { activityListPath } from "../../src/activity/rules/activity-list";
import { type DesignedLevel, designActivity, type Jigsaw } from "./design-activity";

/**
 * Designs the levels of all activities, writes them down for the game, and prints how hard they are. Where numbers of
 * activities are given, it only prints those.
 */
const wanted = process.argv.slice(2);
const ids = wanted.length > 0 ? wanted : Array.from({ length: 53 }, (_, index) => `${index + 1}`);
const workerCount = Math.min(ids.length, availableParallelism());

type Designed = ReturnType<typeof designActivity>;

/** The pictures that come with the game, and some of its square levels. */
function readJigsaws(): Jigsaw[] {
  const read = (name: string) => JSON.parse(readFileSync(`public/assets/levels/${name}.json`, "utf8"));
  const pictures: { id: number; candidates: unknown[] }[] = read("block_jigsaw_configs");
  const squares: string[] = read("local_v3").candidates.filter((id: string) => !id.startsWith("jigsaw_"));
  return [
    ...pictures.slice(0, 50).map(({ id, candidates }) => ({ id: `jigsaw_${id}`, pieces: candidates.length })),
    ...squares
      .filter((_, index) => index % 40 === 0)
      .map((id) => ({ id, pieces: new Set(id.replaceAll(",", "")).size })),
  ];
}

function designShare(worker: number): Designed[] {
  const jigsaws = readJigsaws();
  return ids.filter((_, index) => index % workerCount === worker).map((id) => designActivity(id, jigsaws));
}

async function report(): Promise<void> {
  const shares = await Promise.all(
    Array.from({ length: workerCount }, async (_, share) => {
      const worker = new Worker(new URL(import.meta.url), { workerData: share, argv: wanted });
      const [designed]: Designed[][] = await once(worker, "message");
      return designed ?? [];
    }),
  );
  const designed = shares.flat().sort((a, b) => Number(a.activity.id) - Number(b.activity.id));
  if (wanted.length === 0) {
    const lines = designed.map(({ activity }) => JSON.stringify(activity));
    writeFileSync(`public/${activityListPath}`, `[\n${lines.join(",\n")}\n]\n`);
  }
  console.log("How many of a hundred games are won, and how many pieces a casual winner lays:");
  console.table(
    Object.fromEntries(
      designed.flatMap(({ activity, levels }) =>
        levels.map((level, index) => [`${activity.id}, level ${index + 1}`, lineOf(level)]),
      ),
    ),
  );
}

function lineOf({ level, difficulty }: DesignedLevel) {
  const { type, score, collections = [], levelId, board } = level;
  const goal = score ?? collections.map(({ id, total }) => `${total} of item ${id}`).join(", ");
  return {
    kind: type,
    goal: type === "jigsaw" ? levelId : goal,
    "filled cells": Object.keys(board).length,
    ...difficulty,
  };
}

if (isMainThread) await report();
else parentPort?.postMessage(designShare(workerData));
