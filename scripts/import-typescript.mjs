import { basename } from "node:path";

/** Node 20 can't run TypeScript, and workers need a file of their own. */
export async function importTypescript(script) {
  // A fresh clone gets its packages first.
  const { build } = await import("vite");
  const name = basename(script, ".ts");
  await build({
    configFile: false,
    logLevel: "warn",
    build: { ssr: script, outDir: `.cache/${name}`, target: "node20" },
  });
  return import(`../.cache/${name}/${name}.js`);
}
