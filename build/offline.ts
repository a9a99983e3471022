import { createHash } from "node:crypto";
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join, sep } from "node:path";
import type { Plugin, ResolvedConfig } from "vite";

/** Writes the service worker with the list of all built files and their versions. */
export function offline(): Plugin {
  let config: ResolvedConfig;
  return {
    name: "offline",
    apply: "build",
    configResolved(resolved) {
      config = resolved;
    },
    closeBundle() {
      const folder = config.build.outDir;
      const files = readdirSync(folder, { recursive: true, withFileTypes: true })
        .filter((entry) => entry.isFile())
        .map((entry) => join(entry.parentPath, entry.name))
        .map((file) => [`/${file.slice(folder.length + 1).replaceAll(sep, "/")}`, versionOf(file)]);
      const worker = readFileSync(join(import.meta.dirname, "service-worker.js"), "utf8");
      writeFileSync(join(folder, "service-worker.js"), worker.replace("FILES", JSON.stringify(files)));
    },
  };
}

const versionOf = (file: string): string =>
  createHash("sha256").update(readFileSync(file)).digest("hex").slice(0, 8);
