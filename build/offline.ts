import { createHash } from "node:crypto";
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join, relative, sep } from "node:path";
import type { Plugin } from "vite";

/** Skins name these pictures, and no page shows them: a phone fetches none before one does. */
export const unshownPictures =
  /(score\/(wow|cool|well_done)|theme_small_\w+|ic_coin_purchase_\w+_(pink|green|macaron)|candidate_list_bg_wood|game_dialog_bg_gemstone)\./;

/** Writes the service worker with the list of all built files and their versions. Packs come when they are needed. */
export const offline = (): Plugin => ({
  name: "offline",
  apply: "build",
  writeBundle({ dir: folder = "dist" }) {
    const files = readdirSync(folder, { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isFile() && !entry.name.endsWith(".zip"))
      .map((entry) => join(entry.parentPath, entry.name))
      .map((file) => [addressOf(relative(folder, file)), versionOf(file)] as const)
      // What begins with a dot is for phones' systems, and not every host serves it.
      .filter(([address]) => !address.startsWith("/.") && !unshownPictures.test(address));
    const { env } = this.environment.config;
    const parts = ["service-worker.js", ...(env.VITE_PUSH_KEY ? ["push-worker.js"] : [])];
    const worker = parts.map((part) => readFileSync(join(import.meta.dirname, part), "utf8")).join("\n");
    writeFileSync(join(folder, "service-worker.js"), worker.replace("FILES", JSON.stringify(files)));
  },
});

/** Some servers have no index.html: they send whoever asks for it to its folder. */
const addressOf = (file: string): string => `/${file === "index.html" ? "" : file.replaceAll(sep, "/")}`;

const versionOf = (file: string): string =>
  createHash("sha256").update(readFileSync(file)).digest("hex").slice(0, 8);
