import { availableParallelism } from "node:os";
import { parentPort, Worker, workerData } from "node:worker_threads";
import { randomFor } from "../kit/random.mjs";
import { catalogue, largeSideOf } from "./catalogue.mjs";
import { coloursOf } from "./colours.mjs";
import { toLevel } from "./level.mjs";
import { boardOf, LEVELS_A_PACK, writeTraces } from "./traces.mjs";
import { trace } from "./tracing.mjs";

/** In cells. */
const PIECE = 8.5;

/** The first levels have few, large pieces, and every tenth one has many small ones. */
function pieceIn(id) {
  if (id <= 5) return 15 - id;
  return id % 10 === 0 ? 6 : PIECE;
}

/** Traces the picture of a level, and cuts its normal board into pieces, and the larger one if it has one. */
async function makeLevel(id) {
  const entry = catalogue[id - 1];
  const side = largeSideOf(id);
  const picture = await trace(entry, side ? [10, side] : [10]);
  const colours = await coloursOf(entry, id);
  const usual = {
    piece: pieceIn(id),
    fewest: 4,
    most: 12,
    longest: 5,
    ids: { first: 0, last: 16 },
    cuts: 12,
  };
  const large = { piece: PIECE, fewest: 3, most: 38, longest: 6, ids: { first: 1, last: 79 }, cuts: 1 };
  return {
    picture,
    level: toLevel(id, boardOf(picture, 10), colours, usual, randomFor(`${id}`)),
    largeLevel: side && toLevel(id, boardOf(picture, side), colours, large, randomFor(`${id} large`)),
  };
}

/** Stores the traces of a pack's levels, and returns their boards and pieces. */
async function makeLevels(first) {
  const levels = [];
  for (let id = first; id < first + LEVELS_A_PACK; id++) levels.push(await makeLevel(id));
  writeTraces(
    first,
    levels.map(({ picture }) => picture),
  );
  return levels.map(({ level, largeLevel }) => ({ level, largeLevel }));
}

/** Makes all levels, several packs at a time. */
export async function makeAllLevels() {
  const packs = [];
  const left = Array.from({ length: catalogue.length / LEVELS_A_PACK }, (_, index) => index);
  const work = async () => {
    for (let index = left.shift(); index !== undefined; index = left.shift()) {
      const worker = new Worker(new URL(import.meta.url), {
        workerData: { first: index * LEVELS_A_PACK + 1 },
      });
      packs[index] = await new Promise((resolve, reject) =>
        worker.on("message", resolve).on("error", reject),
      );
    }
  };
  await Promise.all(Array.from({ length: availableParallelism() }, work));
  return packs.flat();
}

if (workerData?.first) parentPort.postMessage(await makeLevels(workerData.first));
