/*
 * Runs the server through npm as a child process, stops it while a request is half sent, and
 * starts a second one on the same folder. The second must recognise the account that the first
 * created, which shows that the data outlived the first process.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, rmSync } from "node:fs";
import { connect } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { createInterface } from "node:readline";
import { expect, onTestFinished, test } from "vitest";

/** Creating a database is slow on a busy machine. */
const timeout = 300_000;

/** Starts the server as a deployment does. Returns npm's process and the port. */
async function startServer(folder: string) {
  // "0" is a non-empty string, so the server doesn't fall back to 8080 but lets the system pick a
  // free port.
  const npm = spawn("npm", ["run", "--silent", "server"], {
    env: { ...process.env, DATA_FOLDER: folder, PORT: "0", DATABASE_URL: "" },
    stdio: ["ignore", "pipe", "inherit"],
  });
  for await (const line of createInterface(npm.stdout)) {
    // A line without a port gives NaN, and the loop reads on.
    const port = Number(line.match(/port (\d+)/)?.[1]);
    if (port) return { npm, port };
  }
  throw new Error("The server has ended");
}

async function logIn(port: number): Promise<{ uid: string; new: boolean }> {
  const response = await fetch(`http://localhost:${port}/auth/api/v1/tokens/provider/secret`, {
    method: "POST",
    headers: { "x-app-id": "nuvetta", "content-type": "application/json" },
    body: '{"secret":"an installation"}',
  });
  return (await response.json()).data;
}

test(
  "a server that is told to stop exits within seconds, and its data and port are free for the next one",
  async () => {
    const folder = mkdtempSync(join(tmpdir(), "data-"));
    onTestFinished(() => rmSync(folder, { recursive: true }));
    const first = await startServer(folder);
    const { uid } = await logIn(first.port);
    // Only one of the nine announced bytes is sent, so this request is still open at the SIGTERM.
    // Without the listener, a reset of the connection would be an uncaught error.
    const halfSent = connect(first.port, "localhost").on("error", () => {});
    halfSent.write("POST /device/api/v1/devices HTTP/1.1\r\nHost: localhost\r\nContent-Length: 9\r\n\r\n{");
    await once(halfSent, "connect");

    const toldAt = Date.now();
    first.npm.kill("SIGTERM");
    await once(first.npm, "exit");
    expect(Date.now() - toldAt).toBeLessThan(10_000);
    await expect(logIn(first.port)).rejects.toThrow("fetch failed");

    const second = await startServer(folder);
    // The same secret must lead to the same uid.
    expect(await logIn(second.port)).toMatchObject({ uid, new: false });
    second.npm.kill("SIGTERM");
    await once(second.npm, "exit");
  },
  timeout,
);
