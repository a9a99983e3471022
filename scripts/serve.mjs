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

/** Says which apps open the site's links. Apple wants it without an ending. */
const appleApps = "/.well-known/apple-app-site-association";

/** In milliseconds, for a call to come in. */
const requestTimeout = 20_000;

/** The endings of the packed files that the build has laid beside the texts, by the name that browsers ask for. */
const packings = { br: ".br", gzip: ".gz" };

/** Serves the built game. No request ends the server, whatever it asks for. */
export function serve(folder, port) {
  const server = createServer({ requestTimeout }, (request, response) => {
    // All that can still go wrong is a visitor who leaves.
    sendFile(folder, request, response).catch(() => response.destroy());
  });
  return new Promise((resolve, reject) => {
    server.on("error", reject);
    server.listen(port, () => resolve(server));
  });
}

/** Every address that is no file is one of the app's own pages. */
async function sendFile(folder, { url = "/", headers: asked }, response) {
  // On Windows, a "\" leads to other folders too.
  const path = posix.normalize(`/${unescaped(url.split("?", 1)[0]).replaceAll("\\", "/")}`);
  const ending = path === appleApps ? ".json" : extname(path);
  const file = await find(join(folder, ending ? path : "index.html"));
  if (!file) {
    response.writeHead(404).end();
    return;
  }
  const { encoding, ...sent } = (await findPacked(file, String(asked["accept-encoding"]))) ?? file;
  const headers = {
    "Content-Type": types[ending || ".html"] ?? "application/octet-stream",
    "Cache-Control": keepingOf(path),
    ETag: `"${sent.changed}-${sent.size}"`,
    Vary: "Accept-Encoding",
    "X-Content-Type-Options": "nosniff",
  };
  if (asked["if-none-match"] === headers.ETag) {
    response.writeHead(304, headers).end();
    return;
  }
  if (encoding) headers["Content-Encoding"] = encoding;
  // Phones' apps and games of other sites take their packs from here, too.
  if (ending === ".zip") headers["Access-Control-Allow-Origin"] = "*";
  response.writeHead(200, { ...headers, "Content-Length": sent.size });
  await pipeline(createReadStream(sent.name), response);
}

/** How long browsers may keep a file without asking for changes. */
function keepingOf(path) {
  // Names right in assets/ carry a hash of their content.
  if (posix.dirname(path) === "/assets") return "public, max-age=31536000, immutable";
  // WebKit would ask again for each picture that the page has preloaded.
  return types[extname(path)]?.startsWith("image/") ? "max-age=60" : "no-cache";
}

/** What no browser would send stays as it is, and leads to no file. */
function unescaped(address) {
  try {
    return decodeURIComponent(address);
  } catch {
    return address;
  }
}

/** Nothing where there is no such file, and where the system can't make out its name. */
async function find(name) {
  const found = await stat(name).catch(() => undefined);
  return found?.isFile() ? { name, size: found.size, changed: found.mtimeMs } : undefined;
}

/** Nothing where the file was changed after the build. */
async function findPacked(file, accepted) {
  for (const [encoding, ending] of Object.entries(packings)) {
    if (!accepted.includes(encoding)) continue;
    const packed = await find(file.name + ending);
    if (packed && packed.changed >= file.changed) return { ...packed, encoding };
  }
  return undefined;
}
