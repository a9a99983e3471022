import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { extname, join } from "node:path";
import { promisify } from "node:util";
import { brotliCompress, gzip } from "node:zlib";
import type { Plugin } from "vite";

const texts = new Set([".html", ".js", ".css", ".json", ".webmanifest", ".svg", ".txt"]);
const packers = { ".br": promisify(brotliCompress), ".gz": promisify(gzip) };

/** Writes every text of the built game once more as browsers take it over the network: nobody has to wait for that. */
export const packed = (): Plugin => ({
  name: "packed",
  apply: "build",
  async writeBundle({ dir: folder = "dist" }) {
    const files = readdirSync(folder, { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isFile() && texts.has(extname(entry.name)))
      .map((entry) => join(entry.parentPath, entry.name));
    const work = files.flatMap((file) =>
      Object.entries(packers).map(async ([ending, pack]) =>
        writeFileSync(file + ending, await pack(readFileSync(file))),
      ),
    );
    await Promise.all(work);
  },
});
