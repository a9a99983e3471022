import { build } from "vite";

// Node can't run TypeScript, and its workers need a file of their own.
await build({
  configFile: false,
  logLevel: "warn",
  ssr: { noExternal: true },
  build: { ssr: "scripts/simulate.ts", outDir: ".cache/simulate", target: "node20" },
});
await import("../.cache/simulate/simulate.js");
