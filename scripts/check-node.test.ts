/*
 * Runs the version check in child processes, because it may end the process it runs in. Each child
 * replaces process.versions before it loads the check.
 */
import { spawnSync } from "node:child_process";
import { expect, test } from "vitest";

test("an old version of Node prints which one the game needs", () => {
  const start = (version: string) => {
    const disguise = `Object.defineProperty(process, "versions", { value: { node: "${version}" } })`;
    const script = `${disguise}; require("./scripts/check-node.cjs")`;
    return spawnSync(process.execPath, ["--eval", script], { encoding: "utf8" });
  };
  // Compared as plain text, 8.17.0 would count as newer than 20.19.
  for (const version of ["8.17.0", "18.20.4", "20.2.0"]) {
    expect(start(version)).toMatchObject({
      status: 1,
      stderr: expect.stringContaining("needs Node.js 20.19"),
    });
  }
  for (const version of ["20.19.0", "22.3.0", "100.0.0"]) expect(start(version).status).toBe(0);
});
