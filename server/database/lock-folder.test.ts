/*
 * Checks that only one holder at a time can lock a folder, within a process and between two, and
 * that the lock ends on release as well as when its process is killed. Each test locks a temporary
 * folder of its own.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { chmodSync, mkdtempSync, rmSync, statSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { lockFolder } from "./lock-folder";

function makeFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), "database-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return folder;
}

test("the folder becomes readable only by its owner, and only one server at a time can use it", () => {
  const folder = makeFolder();
  // Node creates temporary folders with mode 0700 already, so without this the next check would
  // prove nothing.
  chmodSync(folder, 0o755);
  const unlock = lockFolder(folder);
  expect(statSync(folder).mode & 0o777).toBe(0o700);
  expect(() => lockFolder(folder)).toThrow("Another server");
  unlock();
  lockFolder(folder)();
});

// Only on Linux does `lockFolder` start flock; on macOS and Windows, flags of `openSync` take the
// lock.
test.runIf(process.platform === "linux")("without flock, the error says that it is missing", () => {
  vi.stubEnv("PATH", "");
  onTestFinished(() => void vi.unstubAllEnvs());
  expect(() => lockFolder(makeFolder())).toThrow("needs the program flock");
});

test("after a server is killed, the next one can use its folder", async () => {
  const folder = makeFolder();
  const lockForever = `
    import { importTypescript } from "./scripts/import-typescript.mjs";
    const { lockFolder } = await importTypescript("server/database/lock-folder.ts");
    lockFolder(${JSON.stringify(folder)});
    console.log("locked");
    setInterval(() => {}, 1000);
  `;
  const other = spawn(process.execPath, ["--input-type=module", "--eval", lockForever]);
  // The child prints only once it holds the lock, so its first output ends the wait without a
  // race.
  await once(other.stdout, "data");
  expect(() => lockFolder(folder)).toThrow("Another server");
  // SIGKILL can't be handled, so the child never calls its unlock function.
  other.kill("SIGKILL");
  await once(other, "exit");
  lockFolder(folder)();
});
