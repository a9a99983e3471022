import { basename } from "node:path";
import { build } from "vite";

// Node 20 can't run TypeScript, and workers need a file of their own.
const [script] = process.argv.splice(2, 1);
const name = basename(script, ".ts");
await build({
  configFile: false,
  logLevel: "warn",
  build: { ssr: script, outDir: `.cache/${name}`, target: "node20" },
});
await import(`../.cache/${name}/${name}.js`);
