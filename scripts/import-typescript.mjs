import { basename, resolve } from "node:path";
import { pathToFileURL } from "node:url";

/** Node 20 can't run TypeScript, and workers need a file of their own. */
export async function importTypescript(script) {
  // A fresh clone gets its packages first.
  const { build } = await import("vite");
  const name = basename(script, ".ts");
  const outDir = `.cache/${name}`;
  await build({
    configFile: false,
    logLevel: "warn",
    build: { ssr: script, outDir, target: "node20" },
  });
  // Not written into the import itself: vitest would look for the file before it is built.
  const built = pathToFileURL(resolve(outDir, `${name}.js`)).href;
  return import(built);
}
