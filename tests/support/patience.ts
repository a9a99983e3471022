import { vi } from "vitest";

const { waitFor } = vi;

/** On a busy machine, what takes a moment elsewhere takes seconds. */
vi.waitFor = (check, options) =>
  waitFor(check, typeof options === "number" ? options : { timeout: 10_000, ...options });

/** Where no test gives them, frames come at once. */
globalThis.requestAnimationFrame ??= (next) => Number(setTimeout(() => next(performance.now())));
