import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { extname, join } from "node:path";
import { promisify } from "node:util";
import { brotliCompress, gzip } from "node:zlib";
import type { Plugin } from "vite";

const textTypes = new Set([".html", ".js", ".css", ".json", ".webmanifest", ".svg", ".txt"]);
const compressors = { ".br": promisify(brotliCompress), ".gz": promisify(gzip) };

/** Compresses all text files of the built game, so that servers don't have to do it for each request. */
export const compressed = (): Plugin => ({
  name: "compressed",
  apply: "build",
  async writeBundle({ dir: folder = "dist" }) {
    const files = readdirSync(folder, { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isFile() && textTypes.has(extname(entry.name)))
      .map((entry) => join(entry.parentPath, entry.name));
    const work = files.flatMap((file) =>
      Object.entries(compressors).map(async ([extension, compress]) =>
        writeFileSync(file + extension, await compress(readFileSync(file))),
      ),
    );
    await Promise.all(work);
  },
});
