import { mkdirSync, writeFileSync } from "node:fs";
import { basename, dirname, join, relative, resolve } from "node:path";
import type { Plugin } from "vite";

/**
 * Moves the source maps out of the built game into `maps/`. Those of earlier versions stay there, since some players still
 * use them.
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
