import { createServer, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import { strToU8, zipSync } from "fflate";
import { observe } from "mobx";
import { expect, onTestFinished, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { PackFiles } from "./pack-files";
import { RemoteZipFileHandler, type RemoteZipFileHandlerState } from "./remote-zip-file-handler";

/**
 * It has to end the response itself; one that doesn't leaves the connection open.
 */
type Answer = (response: ServerResponse) => void;

/**
 * Each file contains its own path as text.
 */
const archiveOf = (...paths: string[]) =>
  zipSync(Object.fromEntries(paths.map((path) => [path, strToU8(path)])), { level: 0 });

const archive = archiveOf("config.json", "images/", "images/a.png");
const sendPack: Answer = (response) => response.end(archive);

/** A download from a server that gives these answers, one after the other. */
async function open(...answers: Answer[]) {
  // Each request uses up one answer, so the number left tells how many requests were made. A
  // request beyond the list is left hanging.
  const server = createServer((_, response) => answers.shift()?.(response)).listen(0);
  onTestFinished(() => {
    // Some answers never end their response, and close alone would leave those connections open.
    server.closeAllConnections();
    server.close();
  });
  const url = `http://localhost:${(server.address() as AddressInfo).port}/pack.zip`;
  const stored = new Map<string, Uint8Array>();
  const clock = new ManualClock();
  const device = { isOnline: true };
  const reportError = vi.fn();
  const storage = {
    read: async () => undefined,
    // PackFiles opens an archive before it stores it, so a damaged one never gets here.
    write: async (folder: string, archive: Uint8Array) => void stored.set(folder, archive),
  };
  const logEvent = vi.fn();
  const handler = new RemoteZipFileHandler(
    { url: () => url, length: archive.length, dir: "packs/1" },
    {
      files: new PackFiles(storage, reportError),
      isNetworkConnected: async () => device.isOnline,
      analytics: { logUserAction: () => {}, logEvent },
      clock,
      reportError,
    },
  );
  return { handler, stored, clock, device, answers, reportError, logEvent, url };
}

test("requests for the same pack share one download, which reports its progress", async () => {
  const { handler, stored, answers } = await open(sendPack, sendPack);
  const states: RemoteZipFileHandlerState[] = [];
  observe(handler, "state", ({ newValue }) => states.push(newValue as RemoteZipFileHandlerState));
  // The second call comes while the first is still running, and gets the same promise.
  await Promise.all([handler.start(), handler.start()]);

  expect([...stored.keys()]).toEqual(["packs/1"]);
  expect(answers).toHaveLength(1);
  const { length } = archive;
  // The first "none" is reported although the state was "none" before, because each state is a new
  // object and is compared by reference.
  expect(states.slice(0, 2)).toEqual([{ status: "none" }, { status: "downloading" }]);
  // The number of progress reports in between depends on how the data is split up, so only both
  // ends are compared.
  expect(states.slice(-2)).toEqual([
    { status: "downloading", downloadCount: length, downloadTotal: length },
    { status: "finished" },
  ]);
});

test("without a network nothing is requested until the player tries again", async () => {
  const { handler, device, answers } = await open(sendPack);
  device.isOnline = false;
  await handler.start();
  expect(handler.state.status).toBe("noInternet");
  expect(answers).toHaveLength(1);

  device.isOnline = true;
  // The handler returns to "none" before its first await, so the next line can check that without
  // waiting.
  handler.retry();
  expect(handler.state.status).toBe("none");
  await vi.waitFor(() => expect(handler.state.status).toBe("finished"));
});

// The numbers are the codes expected in the "dio_err" events: 200 if the response began well but
// its body was wrong, 0 if there was no response, and no event if the download was complete and
// only opening the pack failed. The clock stands still, so the pack that never ends has to be
// refused for its size.
test.each<[string, number[], Answer]>([
  ["an error", [404], (response) => response.writeHead(404).end(archive)],
  ["a pack that is too short", [200], (response) => response.end(archive.slice(1))],
  ["a pack that never ends", [200], (response) => response.write(Buffer.concat([archive, archive]))],
  ["something else of the same length", [], (response) => response.end(new Uint8Array(archive.length))],
  ["a broken connection", [200], (response) => response.write(archive.slice(1), () => response.destroy())],
  ["no answer", [0], (response) => response.destroy()],
])("%s leaves no file, and the next try succeeds", async (_, statuses, answer) => {
  const { handler, stored, reportError, logEvent, url } = await open(answer, sendPack);
  await handler.start();
  expect(handler.state).toEqual({ status: "downloadFailed" });
  expect(stored.size).toBe(0);
  expect(reportError).toHaveBeenCalledOnce();
  const message = expect.any(String);
  expect(logEvent.mock.calls).toEqual(
    statuses.map((status) => ["dio_err", { url, http_code: status, message }]),
  );

  // The failed run has been cleared, so this is a new try, which takes the second answer.
  await handler.start();
  expect(handler.state.status).toBe("finished");
});

// The last two values are the bytes received before the silence and the time allowed for it:
// 10,000 before any data, 30,000 after some has arrived.
test.each<[string, Answer, number | undefined, number]>([
  ["never answers", () => {}, undefined, 10_000],
  ["stops in the middle", (response) => response.write(archive.slice(1)), archive.length - 1, 30_000],
])("a server that %s counts as failed after a while", async (_, answer, received, timeout) => {
  const { handler, clock } = await open(answer);
  const end = handler.start();
  // The clock may be wound only after the download has come as far as it will.
  await vi.waitFor(() => {
    const { status, downloadCount } = handler.state;
    expect([status, downloadCount]).toEqual(["downloading", received]);
  });
  // One step before the limit the download must still be running; the pause gives a failure that
  // came too early time to show.
  clock.wind(timeout - 1);
  await pause();
  expect(handler.state.status).toBe("downloading");

  clock.wind(1);
  await end;
  expect(handler.state.status).toBe("downloadFailed");
});

/** Waits for pending responses. */
const pause = () => new Promise((resolve) => setTimeout(resolve, 50));
