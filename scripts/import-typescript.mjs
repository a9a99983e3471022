import { mkdtempSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { basename, join } from "node:path";
import { pathToFileURL } from "node:url";

/**
 * Compiles a script and runs it, since Node 20 can't run TypeScript. A server's user may only read the project's folder,
 * so the compiled file is in a temporary one, and deletes itself when it starts. Its source map gives stack traces the
 * right lines.
 */
export async function importTypescript(script) {
  // Imported here because a fresh clone has to install its packages first.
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

/** Code in another folder finds packages only by their full path. */
const packages = {
  name: "packages",
  setup: ({ onResolve }) =>
    onResolve({ filter: /^[^./]/ }, ({ path, kind }) =>
      kind === "entry-point" ? undefined : { path: import.meta.resolve(path), external: true },
    ),
};
