/*
 * Reads a file chunk by chunk into a buffer of the expected size. One timer and one abort
 * controller cover the whole transfer: if the timer runs out, the abort makes the pending request
 * or read reject. Failures are logged and then passed on to the caller.
 */
import type { Cancel, Clock } from "../base/clock";
import type { AnalyticsUtil } from "../reporting/analytics-util";

/** In milliseconds: for the server's first answer, and between two chunks of the file. */
const timeouts = { answer: 10_000, piece: 30_000 };

interface Services {
  readonly analytics: Pick<AnalyticsUtil, "logEvent">;
  readonly clock: Clock;
}

/** Downloads a file of known length. Rejects if it is longer or shorter, or if the download stalls. */
export async function download(
  url: string,
  length: number,
  { analytics, clock }: Services,
  onProgress: (received: number) => void,
): Promise<Uint8Array<ArrayBuffer>> {
  const connection = new AbortController();
  // Still 0 in the log if the request fails before the server answers.
  let status = 0;
  let stopWaiting: Cancel = () => {};
  // Replaces the running timer, so the limits apply to each wait and not to the whole download.
  const waitFor = (milliseconds: number) => {
    stopWaiting();
    stopWaiting = clock.after(milliseconds, () => connection.abort(new Error(`${url} has stalled`)));
  };
  try {
    waitFor(timeouts.answer);
    const response = await fetch(url, { signal: connection.signal });
    status = response.status;
    if (!response.ok || !response.body) throw new Error(`${url}: ${status}`);
    const file = new Uint8Array(length);
    const pieces = response.body.getReader();
    for (let received = 0; ; ) {
      waitFor(timeouts.piece);
      const { done, value } = await pieces.read();
      if (done && received === length) return file;
      // With a length of 10, chunks of 6 and 5 bytes fail here, before `set` would write past the
      // buffer's end.
      if (done || received + value.length > length) throw new Error(`${url} isn't ${length} bytes long`);
      file.set(value, received);
      received += value.length;
      onProgress(received);
    }
  } catch (error) {
    analytics.logEvent("dio_err", { url, http_code: status, message: (error as Error).message });
    throw error;
  } finally {
    stopWaiting();
    // Also ends a transfer that was given up halfway, for instance because the file is too long.
    connection.abort();
  }
}
