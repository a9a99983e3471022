import type { Cancel, Clock } from "../base/clock";

/** In milliseconds: until a server answers, and from one piece of the file to the next. */
const patience = { answer: 10_000, piece: 30_000 };

/** Loads a file whose length is known. One that is longer, shorter or stalls is an error. */
export async function download(
  url: string,
  length: number,
  clock: Clock,
  onProgress: (received: number) => void,
): Promise<Uint8Array> {
  const connection = new AbortController();
  let stopWaiting: Cancel = () => {};
  const waitFor = (milliseconds: number) => {
    stopWaiting();
    stopWaiting = clock.after(milliseconds, () => connection.abort(new Error(`${url} doesn't go on`)));
  };
  try {
    waitFor(patience.answer);
    const { ok, status, body } = await fetch(url, { signal: connection.signal });
    if (!ok || !body) throw new Error(`${url}: ${status}`);
    const file = new Uint8Array(length);
    const pieces = body.getReader();
    for (let received = 0; ; ) {
      waitFor(patience.piece);
      const { done, value } = await pieces.read();
      if (done && received === length) return file;
      if (done || received + value.length > length) throw new Error(`${url} isn't ${length} bytes long`);
      file.set(value, received);
      received += value.length;
      onProgress(received);
    }
  } finally {
    stopWaiting();
    connection.abort();
  }
}
