interface Request {
  resolve(value: unknown): void;
  reject(error: unknown): void;
}

/** What the worker answers to a text. */
export type JsonReply = { value: unknown } | { error: unknown };

const startWorker = () => new Worker(new URL("./json-worker-loop.ts", import.meta.url), { type: "module" });

/** Decodes large JSON texts beside the page's own work. The worker starts with the first text, and stays. */
export class JsonWorker {
  private worker: Worker | undefined;
  /** It answers in the order in which it was asked. */
  private readonly requests: Request[] = [];

  constructor(private readonly start: () => Worker = startWorker) {}

  decodeJson(text: string): Promise<unknown> {
    return new Promise((resolve, reject) => {
      this.worker ??= this.makeWorker();
      this.worker.postMessage(text);
      this.requests.push({ resolve, reject });
    });
  }

  private makeWorker(): Worker {
    const worker = this.start();
    worker.onmessage = ({ data }: MessageEvent<JsonReply>) => {
      const request = this.requests.shift();
      if ("error" in data) request?.reject(data.error);
      else request?.resolve(data.value);
    };
    worker.onerror = ({ message }) => {
      this.worker = undefined;
      const error = new Error(message || "The JSON worker could not be loaded");
      for (const request of this.requests.splice(0)) request.reject(error);
    };
    return worker;
  }
}
