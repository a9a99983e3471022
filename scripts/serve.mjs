import { createReadStream, existsSync, readFileSync, statSync } from "node:fs";
import { createServer } from "node:http";
import { extname, join, normalize } from "node:path";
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
const packed = new Set([".html", ".js", ".css", ".json", ".webmanifest", ".svg", ".txt"]);

/** Serves the built game. Every address that is no file is one of the app's own pages. */
export function serve(folder, port) {
  const compressed = new Map();
  const server = createServer((request, response) => {
    // The game's own files need no escapes in their addresses.
    const { pathname } = new URL(request.url ?? "/", "http://localhost");
    const asked = join(folder, normalize(pathname));
    const isFile = existsSync(asked) && statSync(asked).isFile();
    if (!isFile && extname(pathname)) {
      response.writeHead(404).end();
      return;
    }
    const file = isFile ? asked : join(folder, "index.html");
    const type = extname(file);
    const headers = {
      "Content-Type": types[type] ?? "application/octet-stream",
      // Only names that carry a hash of their content may be kept unasked.
      "Cache-Control": /-[\w-]{8}\.\w+$/.test(file) ? "public, max-age=31536000, immutable" : "no-cache",
      "X-Content-Type-Options": "nosniff",
    };
    const accepted = String(request.headers["accept-encoding"]);
    const encoding = accepted.includes("br") ? "br" : accepted.includes("gzip") ? "gzip" : undefined;
    if (!packed.has(type) || !encoding) {
      response.writeHead(200, headers);
      createReadStream(file).pipe(response);
      return;
    }
    const key = `${encoding} ${file}`;
    if (!compressed.has(key)) {
      const content = readFileSync(file);
      compressed.set(key, encoding === "br" ? brotliCompressSync(content) : gzipSync(content));
    }
    response.writeHead(200, { ...headers, "Content-Encoding": encoding, Vary: "Accept-Encoding" });
    response.end(compressed.get(key));
  });
  return new Promise((resolve, reject) => {
    server.on("error", reject);
    server.listen(port, () => resolve(server));
  });
}
