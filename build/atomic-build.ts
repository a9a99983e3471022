import { cpSync, existsSync, renameSync, rmSync } from "node:fs";
import { join, resolve } from "node:path";
import type { Plugin } from "vite";
import { packFolders } from "./packs.ts";

const remove = (folder: string): void => rmSync(folder, { recursive: true, force: true });

/**
 * Builds next to the old version, which may be served meanwhile, and replaces it when the build is complete. The old packs
 * are kept: apps that haven't been updated still download them.
 */
export function atomicBuild(): Plugin {
  let folder = "";
  return {
    name: "atomic-build",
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
          // Volumes and folders of a container image can't be renamed: replace the files one by one.
          cpSync(built, folder, { recursive: true });
        }
        remove(before);
        remove(built);
      },
    },
  };
}
