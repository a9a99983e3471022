import { createReadStream } from "node:fs";
import { stat } from "node:fs/promises";
import { createServer } from "node:http";
import { extname, join, posix } from "node:path";
import { pipeline } from "node:stream/promises";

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
  ".zip": "application/zip",
};

/** Lists the apps that open the site's links. Apple requires this name, without an extension. */
const appleApps = "/.well-known/apple-app-site-association";

/** In milliseconds, for receiving a whole request. */
const requestTimeout = 20_000;

/** Extensions of the compressed files that the build puts next to text files, by the encoding's name in HTTP. */
const encodings = { br: ".br", gzip: ".gz" };

/** Serves the built game. No request can crash the server. */
export function serve(folder, port) {
  const server = createServer({ requestTimeout }, (request, response) => {
    // The only error left is a client that disconnects.
    sendFile(folder, request, response).catch(() => response.destroy());
  });
  return new Promise((resolve, reject) => {
    server.on("error", reject);
    server.listen(port, () => resolve(server));
  });
}

/** Addresses without an extension are the app's own pages. */
async function sendFile(folder, { url = "/", headers: asked }, response) {
  // On Windows, "\" separates folders, too.
  const path = posix.normalize(`/${unescaped(url.split("?", 1)[0]).replaceAll("\\", "/")}`);
  const ending = path === appleApps ? ".json" : extname(path);
  const file = await find(join(folder, ending ? path : "index.html"));
  if (!file) {
    response.writeHead(404).end();
    return;
  }
  const { encoding, ...sent } = (await findCompressed(file, String(asked["accept-encoding"]))) ?? file;
  const headers = {
    "Content-Type": types[ending || ".html"] ?? "application/octet-stream",
    "Cache-Control": cacheControlOf(path),
    ETag: `"${sent.changed}-${sent.size}"`,
    Vary: "Accept-Encoding",
    "X-Content-Type-Options": "nosniff",
  };
  if (asked["if-none-match"] === headers.ETag) {
    response.writeHead(304, headers).end();
    return;
  }
  if (encoding) headers["Content-Encoding"] = encoding;
  // Phone apps and games on other sites download their packs from here, too.
  if (ending === ".zip") headers["Access-Control-Allow-Origin"] = "*";
  response.writeHead(200, { ...headers, "Content-Length": sent.size });
  await pipeline(createReadStream(sent.name), response);
}

/** How long browsers may use a file without asking whether it has changed. */
function cacheControlOf(path) {
  // Names directly in assets/ contain a hash of the content.
  if (posix.dirname(path) === "/assets") return "public, max-age=31536000, immutable";
  // Otherwise WebKit requests each preloaded picture twice.
  return types[extname(path)]?.startsWith("image/") ? "max-age=60" : "no-cache";
}

/** Leaves an invalid address as it is: no file has that name. */
function unescaped(address) {
  try {
    return decodeURIComponent(address);
  } catch {
    return address;
  }
}

/** Returns `undefined` if there is no such file, or if its name is invalid. */
async function find(name) {
  const found = await stat(name).catch(() => undefined);
  return found?.isFile() ? { name, size: found.size, changed: found.mtimeMs } : undefined;
}

/** Returns the compressed file, unless the original has changed since the build. */
async function findCompressed(file, accepted) {
  for (const [encoding, ending] of Object.entries(encodings)) {
    if (!accepted.includes(encoding)) continue;
    const compressed = await find(file.name + ending);
    if (compressed && compressed.changed >= file.changed) return { ...compressed, encoding };
  }
  return undefined;
}
