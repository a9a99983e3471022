import { availableParallelism } from "node:os";
import { Worker } from "node:worker_threads";

const makeApart = (from) =>
  new Promise((resolve, reject) => {
    const worker = new Worker(new URL("pack-worker.mjs", import.meta.url), { workerData: from });
    worker.once("message", resolve);
    worker.once("error", reject);
  });

/** The queue of each worker. */
const cores = Array.from({ length: availableParallelism() }, () => Promise.resolve());
let next = 0;

/** Makes a pack in a worker, since each takes seconds. */
export function makePackApart(from) {
  const core = next++ % cores.length;
  const pack = cores[core].then(() => makeApart(from));
  cores[core] = pack.catch(() => {});
  return pack;
}
