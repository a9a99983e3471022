import { mkdirSync, writeFileSync } from "node:fs";
import { basename, dirname, join, relative, resolve } from "node:path";
import type { Plugin } from "vite";

/**
 * Keeps what leads from a place in a built file to the line of the code. Players don't need it: it lies beside the game,
 * with that of earlier versions, since some of them are still played.
 */
export const sourceMaps = (): Plugin => ({
  name: "source-maps",
  apply: "build",
  config: () => ({ build: { sourcemap: "hidden" } }),
  generateBundle: {
    order: "post",
    handler({ dir = "dist" }, bundle) {
      const { root } = this.environment.config;
      const folder = join(root, "maps");
      mkdirSync(folder, { recursive: true });
      for (const [name, file] of Object.entries(bundle)) {
        if (file.type !== "asset" || !name.endsWith(".map")) continue;
        const map = JSON.parse(`${file.source}`);
        const codeOf = (source: string) => relative(root, resolve(dir, dirname(name), source));
        writeFileSync(
          join(folder, basename(name)),
          JSON.stringify({ ...map, sources: map.sources.map(codeOf) }),
        );
        delete bundle[name];
      }
    },
  },
});
