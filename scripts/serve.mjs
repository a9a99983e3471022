import { readFileSync, statSync } from "node:fs";
import { createServer } from "node:http";
import { extname, join, posix } from "node:path";
import { brotliCompressSync, gzipSync } from "node:zlib";

const types = {
  ".html": "text/html; charset=utf-8",
  ".js": "text/javascript",
  ".css": "text/css",
  ".json": "application/json",
  ".webmanifest": "application/manifest+json",
  ".svg": "image/svg+xml",
  ".png": "image/png",
  ".webp": "image/webp",
  ".woff2": "font/woff2",
  ".mp3": "audio/mpeg",
  ".txt": "text/plain; charset=utf-8",
};
const texts = new Set([".html", ".js", ".css", ".json", ".webmanifest", ".svg", ".txt"]);
const packers = { br: brotliCompressSync, gzip: gzipSync };

/** Serves the built game. Every address that is no file is one of the app's own pages. */
export function serve(folder, port) {
  const packed = new Map();
  const server = createServer(({ url = "/", headers: asked }, response) => {
    // The game's own files need no escapes in their addresses. On Windows, a "\" leads to other folders too.
    const path = posix.normalize(`/${url.split("?", 1)[0].replaceAll("\\", "/")}`);
    const file = join(folder, extname(path) ? path : "index.html");
    const found = statSync(file, { throwIfNoEntry: false });
    if (!found?.isFile()) {
      response.writeHead(404).end();
      return;
    }
    const type = extname(file);
    const accepted = String(asked["accept-encoding"]);
    const encoding = texts.has(type)
      ? Object.keys(packers).find((name) => accepted.includes(name))
      : undefined;
    const version = `"${found.mtimeMs}-${found.size}-${encoding}"`;
    const headers = {
      "Content-Type": types[type] ?? "application/octet-stream",
      // Names right in assets/ carry a hash of their content: they may be kept unasked.
      "Cache-Control": posix.dirname(path) === "/assets" ? "public, max-age=31536000, immutable" : "no-cache",
      ETag: version,
      Vary: "Accept-Encoding",
      "X-Content-Type-Options": "nosniff",
    };
    if (asked["if-none-match"] === version) {
      response.writeHead(304, headers).end();
      return;
    }
    if (packed.get(file)?.version !== version) {
      const content = readFileSync(file);
      packed.set(file, { version, content: encoding ? packers[encoding](content) : content });
    }
    response.writeHead(200, encoding ? { ...headers, "Content-Encoding": encoding } : headers);
    response.end(packed.get(file).content);
  });
  return new Promise((resolve, reject) => {
    server.on("error", reject);
    server.listen(port, () => resolve(server));
  });
}
