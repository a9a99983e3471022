import { mkdtempSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { basename, join } from "node:path";
import { pathToFileURL } from "node:url";

/**
 * Node 20 can't run TypeScript. A server's user may only read the project's folder, so the built file lies elsewhere, and
 * removes itself when it begins. The map in it leads stack traces to the lines of the code.
 */
export async function importTypescript(script) {
  // A fresh clone gets its packages first.
  const { build } = await import("esbuild");
  const { outputFiles } = await build({
    entryPoints: [script],
    write: false,
    bundle: true,
    plugins: [packages],
    platform: "node",
    format: "esm",
    target: "node20",
    sourcemap: "inline",
    sourceRoot: pathToFileURL("./").href,
    banner: { js: '(await import("node:fs")).rmSync(import.meta.dirname, { recursive: true });' },
  });
  process.setSourceMapsEnabled(true);
  const file = join(mkdtempSync(join(tmpdir(), "built-")), `${basename(script, ".ts")}.mjs`);
  writeFileSync(file, outputFiles[0].contents);
  return import(pathToFileURL(file).href);
}

/** Code that lies elsewhere finds packages only by their full address. */
const packages = {
  name: "packages",
  setup: ({ onResolve }) =>
    onResolve({ filter: /^[^./]/ }, ({ path, kind }) =>
      kind === "entry-point" ? undefined : { path: import.meta.resolve(path), external: true },
    ),
};
