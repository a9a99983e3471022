import { createHash } from "node:crypto";
import { chmodSync, mkdirSync, rmSync } from "node:fs";
import { connect, createServer } from "node:net";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";

/**
 * Keeps a folder for this user and this process alone, and makes it if it isn't there. Fails where another process of
 * this machine has locked it. The lock is a socket that someone listens on, so it ends with its process, however that
 * ends.
 */
export async function lockFolder(folder: string): Promise<() => void> {
  mkdirSync(folder, { recursive: true });
  chmodSync(folder, 0o700);
  const id = createHash("sha256").update(resolve(folder)).digest("hex").slice(0, 16);
  const address =
    process.platform === "win32" ? `\\\\.\\pipe\\database-${id}` : join(tmpdir(), `database-${id}.lock`);
  if (await answers(address)) throw new Error(`Another server is using the database in ${folder}`);
  if (process.platform !== "win32") rmSync(address, { force: true });
  const lock = createServer((other) => other.destroy()).unref();
  await new Promise<void>((locked, fail) => lock.once("error", fail).listen(address, locked));
  return () => lock.close();
}

const answers = (address: string): Promise<boolean> =>
  new Promise((answer) => {
    const call = connect(address, () => {
      call.destroy();
      answer(true);
    }).once("error", () => answer(false));
  });
