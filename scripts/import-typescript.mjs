import { basename } from "node:path";

/** Node 20 can't run TypeScript. Nothing is written for it: a server's user may only read the project's folder. */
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
    footer: { js: `//# sourceURL=${basename(script)}` },
  });
  return import(`data:text/javascript;base64,${Buffer.from(outputFiles[0].contents).toString("base64")}`);
}

/** Code that has no file finds packages only by their full address. */
const packages = {
  name: "packages",
  setup: ({ onResolve }) =>
    onResolve({ filter: /^[^./]/ }, ({ path, kind }) =>
      kind === "entry-point" ? undefined : { path: import.meta.resolve(path), external: true },
    ),
};
