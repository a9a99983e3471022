import { createHash } from "node:crypto";
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join, relative, sep } from "node:path";
import type { Plugin, Rolldown } from "vite";

/** Only for players who started with them long ago, or for whom the remote configuration chooses them. */
const rareJigsaws = /\/levels\/(local_v3|override_\w+)\.json$/;

/**
 * Writes the service worker with the list of all built files and their versions. Translations are listed with their
 * language, so that players get only their own in advance. Packs and icons aren't listed and always come from the
 * server.
 */
export const offline = (): Plugin => ({
  name: "offline",
  apply: "build",
  writeBundle({ dir: folder = "dist" }, bundle) {
    const languageOf = (address: string): string[] =>
      rareJigsaws.test(address) ? ["none"] : languageOfTexts(bundle[address.slice(1)]);
    const files = readdirSync(folder, { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isFile() && !entry.name.endsWith(".zip"))
      .map((entry) => join(entry.parentPath, entry.name))
      .map((file) => ({ address: addressOf(relative(folder, file)), version: versionOf(file) }))
      // Files that start with a dot are for the phones' systems, and not every host serves them.
      .filter(({ address }) => !/^\/(\.|icons\/)/.test(address))
      .map(({ address, version }) => [address, version, ...languageOf(address)]);
    const { env } = this.environment.config;
    const parts = ["service-worker.js", ...(env.VITE_PUSH_KEY ? ["push-worker.js"] : [])];
    const worker = parts.map((part) => readFileSync(join(import.meta.dirname, part), "utf8")).join("\n");
    writeFileSync(join(folder, "service-worker.js"), worker.replace("FILES", JSON.stringify(files)));
  },
});

/** The language of a file with translations; empty for all other files. */
function languageOfTexts(file?: Rolldown.OutputAsset | Rolldown.OutputChunk): string[] {
  const source = file?.type === "chunk" ? file.facadeModuleId : undefined;
  return source?.match(/(?<=\/texts\/catalogues\/)[a-z]+/) ?? [];
}

/** Some servers redirect index.html to its folder. */
const addressOf = (file: string): string => `/${file === "index.html" ? "" : file.replaceAll(sep, "/")}`;

const versionOf = (file: string): string =>
  createHash("sha256").update(readFileSync(file)).digest("hex").slice(0, 8);
