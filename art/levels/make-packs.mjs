import { availableParallelism } from "node:os";
import { Worker } from "node:worker_threads";

const makeApart = (from) =>
  new Promise((resolve, reject) => {
    const worker = new Worker(new URL("pack-worker.mjs", import.meta.url), { workerData: from });
    worker.once("message", resolve);
    worker.once("error", reject);
  });

/** What each core has to do. */
const cores = Array.from({ length: availableParallelism() }, () => Promise.resolve());
let next = 0;

/** Makes the pack beside others that are asked for: each keeps a core busy for seconds. */
export function makePackApart(from) {
  const core = next++ % cores.length;
  const pack = cores[core].then(() => makeApart(from));
  cores[core] = pack.catch(() => {});
  return pack;
}
