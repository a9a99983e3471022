/*
 * Builds a tiny game with Vite in a temporary folder, and checks that positions in the built code
 * lead back to the source. For each built script, the test writes the line that a stack trace
 * would have for its error. It pipes these lines through the tracing script, which runs in the
 * folder of the tiny game.
 */
import { spawnSync } from "node:child_process";
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";
import { build } from "vite";
import { expect, onTestFinished, test } from "vitest";
import { eagerCompilation } from "./eager-compilation";
import { sourceMaps } from "./source-maps";

/**
 * The dynamic import puts the page into a script of its own, so there are two scripts with one
 * error each.
 */
const code = {
  "index.html": '<script type="module" src="/main.ts"></script>',
  "main.ts": `interface Page {
  open(): void;
}

const { open }: Page = await import("./page");
if (!open) throw new Error("There is no page");
open();`,
  // For a page with styles, the build adds a line before the code that opens it.
  "page.css": "p { color: red }",
  "page.ts": `import "./page.css";

export function open(): void {
  throw new Error("Lost");
}`,
};

test("a position in a built file maps to its source line, and the game contains no source maps", async () => {
  const root = mkdtempSync(join(tmpdir(), "traced-"));
  onTestFinished(() => rmSync(root, { recursive: true }));
  for (const [file, text] of Object.entries(code)) writeFileSync(join(root, file), text);
  await build({ root, configFile: false, logLevel: "silent", plugins: [eagerCompilation(), sourceMaps()] });
  const built = readdirSync(join(root, "dist/assets"));
  expect(built.filter((file) => file.endsWith(".map"))).toEqual([]);

  const report = built.flatMap((file) => {
    // The text before the error gives its position, counted from 1: with no line break and 40
    // characters before it, that is 1:41.
    const before = readFileSync(join(root, "dist/assets", file), "utf8").split(/(?=throw Error)/)[0] ?? "";
    const lines = before.split("\n");
    return file.endsWith(".js")
      ? [`at x (https://play.example/assets/${file}:${lines.length}:${(lines.at(-1)?.length ?? 0) + 1})`]
      : [];
  });
  // The script's path is resolved from the directory of the test run, while the script itself
  // works in the temporary one.
  const { stdout } = spawnSync(process.execPath, [resolve("scripts/trace.mjs")], {
    cwd: root,
    input: report.join("\n"),
    encoding: "utf8",
  });
  expect(stdout.trim().split("\n").sort()).toEqual([
    'at x (main.ts:6:12)  if (!open) throw new Error("There is no page");',
    'at x (page.ts:4:3)  throw new Error("Lost");',
  ]);
});
