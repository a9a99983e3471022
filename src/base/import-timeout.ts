import { type Cancel, systemClock } from "./clock";

/** In milliseconds. */
const timeout = 20_000;

/** Every import() of the built game goes through here, so that one without an answer fails as it would offline. */
export async function withImportTimeout<Code>(loading: Promise<Code>, name: string): Promise<Code> {
  let stopWaiting: Cancel = () => {};
  const timedOut = new Promise<never>((_, reject) => {
    stopWaiting = systemClock.after(timeout, () => {
      const payload = new Error(`No answer for ${name}`);
      window.dispatchEvent(Object.assign(new Event("vite:preloadError"), { payload }));
      reject(payload);
    });
  });
  try {
    return await Promise.race([loading, timedOut]);
  } finally {
    stopWaiting();
  }
}
