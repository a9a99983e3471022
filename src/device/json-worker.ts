import { type Clock, systemClock } from "../base/clock";

/** In milliseconds. */
const timeout = 5000;

interface Request {
  readonly text: string;
  resolve(value: unknown): void;
  reject(error: unknown): void;
}

/** The worker's reply to a text. */
export type JsonReply = { value: unknown } | { error: unknown };

const startWorker = () => new Worker(new URL("./json-worker-loop.ts", import.meta.url), { type: "module" });

/** Decodes large JSON texts off the main thread. The worker starts with the first text, and keeps running. */
export class JsonWorker {
  private worker: Worker | undefined;
  /** The worker replies in the order of the requests. */
  private readonly requests: Request[] = [];

  constructor(
    private readonly start: () => Worker = startWorker,
    private readonly clock: Clock = systemClock,
  ) {}

  decodeJson(text: string): Promise<unknown> {
    return new Promise((resolve, reject) => {
      this.worker ??= this.makeWorker();
      this.worker.postMessage(text);
      this.requests.push({ text, resolve, reject });
    });
  }

  private makeWorker(): Worker {
    const worker = this.start();
    // The player is waiting for these texts. If the worker's code doesn't load, the page decodes them itself.
    const giveUp = () => {
      stopWaiting();
      worker.onmessage = null;
      worker.terminate();
      this.worker = undefined;
      for (const { text, resolve } of this.requests.splice(0))
        resolve(Promise.resolve(text).then(JSON.parse));
    };
    const stopWaiting = this.clock.after(timeout, giveUp);
    worker.onmessage = ({ data }: MessageEvent<JsonReply>) => {
      stopWaiting();
      const request = this.requests.shift();
      if ("error" in data) request?.reject(data.error);
      else request?.resolve(data.value);
    };
    worker.onerror = giveUp;
    return worker;
  }
}
