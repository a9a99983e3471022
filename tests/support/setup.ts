import { vi } from "vitest";

const { waitFor } = vi;

/** Allows for busy machines, where everything takes longer. */
vi.waitFor = (check, options) =>
  waitFor(check, typeof options === "number" ? options : { timeout: 10_000, ...options });

/** Without a test that controls frames, they come at once. */
globalThis.requestAnimationFrame ??= (next) => Number(setTimeout(() => next(performance.now())));
