import { basename, resolve } from "node:path";
import { pathToFileURL } from "node:url";

/** Node 20 can't run TypeScript, and workers need a file of their own. */
export async function importTypescript(script) {
  // A fresh clone gets its packages first.
  const { build } = await import("esbuild");
  const name = basename(script, ".ts");
  const outdir = `.cache/${name}`;
  await build({
    entryPoints: [script],
    outdir,
    bundle: true,
    packages: "external",
    platform: "node",
    format: "esm",
    target: "node20",
  });
  // Not written into the import itself: vitest would look for the file before it is built.
  const built = pathToFileURL(resolve(outdir, `${name}.js`)).href;
  return import(built);
}
