/*
 * Bundles the server in memory with its packages left external, and compares the imports that
 * remain with the dependencies in package.json.
 */
import { isBuiltin } from "node:module";
import { build } from "esbuild";
import { expect, test } from "vitest";
import { dependencies } from "../package.json";

test("a deployment installs every package that the server imports", async () => {
  const { metafile } = await build({
    entryPoints: ["server/server.ts"],
    bundle: true,
    packages: "external",
    platform: "node",
    format: "esm",
    write: false,
    metafile: true,
  });
  const imports = Object.values(metafile.outputs).flatMap((output) => output.imports);
  const packages = imports.map(({ path }) => path).filter((path) => !isBuiltin(path));
  // An empty list would pass the next check, so this proves that imports were found at all.
  expect(packages).toContain("fastify");
  expect(Object.keys(dependencies)).toEqual(expect.arrayContaining(packages));
});
