import { spawnSync } from "node:child_process";
import { chmodSync, closeSync, constants, mkdirSync, openSync, statSync } from "node:fs";
import { join } from "node:path";

const { O_CREAT, O_NONBLOCK, O_RDWR } = constants;

/** On macOS and Windows, these flags lock a file as it is opened. */
const locking: Partial<Record<NodeJS.Platform, number>> = { darwin: 0x20 | O_NONBLOCK, win32: 0x1000_0000 };

/**
 * Reserves a folder for this user and this process, and creates it if necessary. The operating system's lock also works
 * across containers, and ends with its process even after a crash: the file that remains in the folder locks nothing.
 */
export function lockFolder(folder: string): () => void {
  mkdirSync(folder, { recursive: true });
  // A container's volume may belong to somebody else.
  if (statSync(folder).uid === process.getuid?.()) chmodSync(folder, 0o700);
  const file = openSync(join(folder, "server.lock"), O_CREAT | O_RDWR | (locking[process.platform] ?? 0));
  if (process.platform === "linux") {
    // Node has no function for this. The lock lasts as long as the file is open in this process.
    const { status, error } = spawnSync("flock", ["-n", "3"], {
      stdio: ["ignore", "ignore", "inherit", file],
    });
    if (status !== 0) {
      closeSync(file);
      if (error)
        throw new Error(`The embedded database needs the program flock of util-linux: ${error.message}`);
      throw new Error(`Another server is using the database in ${folder}`);
    }
  }
  return () => closeSync(file);
}
