import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { build, type Plugin } from "vite";
import { expect, onTestFinished, test } from "vitest";
import { atomicBuild } from "./atomic-build";

test("a new build replaces the old one only when it is complete, and keeps the old packs", async () => {
  const root = mkdtempSync(join(tmpdir(), "site-"));
  onTestFinished(() => rmSync(root, { recursive: true }));
  const site = join(root, "dist");
  const buildVersion = (version: string, ...plugins: Plugin[]) => {
    writeFileSync(join(root, "index.html"), version);
    return build({
      root,
      configFile: false,
      logLevel: "silent",
      build: { outDir: site },
      plugins: [...plugins, atomicBuild()],
    });
  };
  const servedVersion = () => readFileSync(join(site, "index.html"), "utf8");

  await buildVersion("first");
  mkdirSync(join(site, "activity"));
  writeFileSync(join(site, "activity/old.zip"), "a pack");
  writeFileSync(join(site, "old.js"), "");
  const fail = () => {
    expect(servedVersion()).toBe("first");
    throw new Error("No room");
  };
  await expect(buildVersion("second", { name: "fail", writeBundle: fail })).rejects.toThrow("No room");
  expect(servedVersion()).toBe("first");

  await buildVersion("third");
  expect(servedVersion()).toBe("third");
  expect(readdirSync(site, { recursive: true }).sort()).toEqual([
    "activity",
    "activity/old.zip",
    "index.html",
  ]);
  expect(readdirSync(root).sort()).toEqual(["dist", "index.html"]);
});
