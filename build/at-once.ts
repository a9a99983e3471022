import { cpSync, existsSync, renameSync, rmSync } from "node:fs";
import { join, resolve } from "node:path";
import type { Plugin } from "vite";
import { packFolders } from "./packs.ts";

const remove = (folder: string): void => rmSync(folder, { recursive: true, force: true });

/**
 * Builds beside the version before, which may be served meanwhile, and takes its place when all is there. Its packs stay:
 * apps that aren't updated yet still ask for them.
 */
export function atOnce(): Plugin {
  let folder = "";
  return {
    name: "at-once",
    apply: "build",
    config({ build }) {
      folder = resolve(build?.outDir ?? "dist");
      return { build: { outDir: `${folder}.new`, emptyOutDir: true } };
    },
    writeBundle: {
      order: "post",
      handler({ dir: built = "" }) {
        for (const packs of packFolders) {
          const kept = join(folder, packs);
          if (existsSync(kept)) cpSync(kept, join(built, packs), { recursive: true, force: false });
        }
        const before = `${folder}.old`;
        remove(before);
        try {
          if (existsSync(folder)) renameSync(folder, before);
          renameSync(built, folder);
        } catch {
          // Volumes and the folders of a container's image can't be renamed: there, one file after the other is replaced.
          cpSync(built, folder, { recursive: true });
        }
        remove(before);
        remove(built);
      },
    },
  };
}
