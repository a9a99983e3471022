/*
 * Runs a script that throws in a child process, to test the source map and the cleaning up
 * together.
 */
import { spawnSync } from "node:child_process";
import { mkdtempSync, readdirSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";

test("a stack trace has the source lines, and the compiled file is deleted", () => {
  const folder = mkdtempSync(join(tmpdir(), "script-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const script = join(folder, "lost.ts");
  writeFileSync(script, 'interface Unused {\n  name: string;\n}\n\nthrow new Error("Lost");\n');
  // TMPDIR puts the compiled file into the test's folder, where a leftover would show up in the
  // listing.
  const { stderr } = spawnSync(process.execPath, ["scripts/run-typescript.mjs", script], {
    encoding: "utf8",
    env: { ...process.env, TMPDIR: folder },
  });
  expect(stderr).toContain("lost.ts:5:7");
  expect(readdirSync(folder)).toEqual(["lost.ts"]);
});
