/*
 * Tests the file server with real requests to a small game in a temporary folder. Each test calls
 * serveGame for a server of its own, asks for paths, and compares status, headers and body; the
 * server and its folder are removed when the test finishes. Tests may therefore delete or change
 * the served files.
 */
import { mkdirSync, mkdtempSync, rmSync, utimesSync, writeFileSync } from "node:fs";
import { get, type IncomingMessage } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { text } from "node:stream/consumers";
import { expect, onTestFinished, test } from "vitest";
import { serve } from "./serve.mjs";

async function serveGame() {
  const folder = mkdtempSync(join(tmpdir(), "served-"));
  for (const name of ["icons", "assets", ".well-known"]) mkdirSync(join(folder, name));
  writeFileSync(join(folder, "index.html"), "the game");
  // Has to be written after index.html, since a compressed file older than its original isn't
  // sent. Its different text shows which of the two was served.
  writeFileSync(join(folder, "index.html.gz"), "packed");
  writeFileSync(join(folder, "icons/icon.png"), "a picture");
  writeFileSync(join(folder, "service-worker.js"), "a worker");
  writeFileSync(join(folder, "assets/code-1a2b.js"), "code");
  mkdirSync(join(folder, "activity"));
  writeFileSync(join(folder, "activity/pack.zip"), "a pack");
  writeFileSync(join(folder, ".well-known/apple-app-site-association"), "{}");
  // Port 0 lets the system choose a free one.
  const server = await serve(folder, 0);
  onTestFinished(() => {
    server.close();
    rmSync(folder, { recursive: true });
  });
  const { port } = server.address() as AddressInfo;
  // Other clients would normalise the paths.
  const ask = async (path: string, headers = {}) => {
    const answer = await new Promise<IncomingMessage>((resolve, reject) =>
      get({ port, path, headers }, resolve).on("error", reject),
    );
    return { status: answer.statusCode, headers: answer.headers, body: await text(answer) };
  };
  return { folder, ask };
}

test("no path crashes the server or leads out of its folder", async () => {
  const { ask } = await serveGame();
  // These have an extension, so they are looked up as files. The path with %2f, for example, is
  // decoded and normalised to /secret.txt, which doesn't exist in the folder, and the very long
  // name makes the lookup itself fail.
  const missing = [
    "/icons/icon.png/",
    "/icons/icon.png/more.png",
    `/${"long".repeat(2000)}.png`,
    "/icons/..%2f..%2fsecret.txt",
    "/../../../../etc/hosts.txt",
    "/..\\..\\secret.txt",
    "/nothing.js",
  ];
  for (const path of missing) expect([path, (await ask(path)).status]).toEqual([path, 404]);
  // Without an extension, a path gets index.html, even if it is a folder such as /icons or can't
  // be decoded, such as /%.
  for (const path of ["/", "//x/endless", "/endless?from=elsewhere", "/%", "/..", "/icons"])
    expect([path, (await ask(path)).body]).toEqual([path, "the game"]);
  // The server still answers after all of these; "a picture" has 9 bytes.
  expect((await ask("/icons/icon.png")).headers["content-length"]).toBe("9");
});

test("Apple's list of apps is served as JSON, although it has no extension", async () => {
  const { folder, ask } = await serveGame();
  const list = ".well-known/apple-app-site-association";
  expect(await ask(`/${list}`)).toMatchObject({
    body: "{}",
    headers: { "content-type": "application/json" },
  });
  // Once the list is gone, its address must not fall back to the game's page, as others without an
  // extension do.
  rmSync(join(folder, list));
  expect((await ask(`/${list}`)).status).toBe(404);
});

test("browsers check for a new version at once, and don't load preloaded pictures twice", async () => {
  const { ask } = await serveGame();
  const cacheControlOf = async (path: string) => (await ask(path)).headers["cache-control"];
  for (const path of ["/", "/endless", "/service-worker.js"])
    expect(await cacheControlOf(path)).toBe("no-cache");
  // Two digits mean less than two minutes: long enough to reuse a preloaded picture, short enough
  // to notice a new one.
  expect(await cacheControlOf("/icons/icon.png")).toMatch(/^max-age=\d\d$/);
  expect(await cacheControlOf("/assets/code-1a2b.js")).toMatch(/immutable/);
});

test("games on other sites may read the picture packs", async () => {
  const { ask } = await serveGame();
  // The encoded slash is decoded before the file is looked up.
  const { body, headers } = await ask("/activity%2Fpack.zip", { origin: "https://localhost" });
  expect([body, headers["access-control-allow-origin"]]).toEqual(["a pack", "*"]);
});

test("clients that accept compressed files get them, unless the original is newer, and no file twice", async () => {
  const { folder, ask } = await serveGame();
  // Brotli is tried first, but there is no .br file, so gzip is sent.
  const packed = await ask("/", { "accept-encoding": "gzip, br" });
  expect([packed.headers["content-encoding"], packed.body]).toEqual(["gzip", "packed"]);
  // The ETag comes from the compressed file's time and size, so it matches only while that file is
  // the one chosen.
  const again = { "accept-encoding": "gzip", "if-none-match": packed.headers.etag };
  expect((await ask("/", again)).status).toBe(304);

  // In seconds, as utimesSync expects. Ten seconds ahead makes index.html newer than its
  // compressed file, so the original is sent and the old ETag no longer matches.
  const later = Date.now() / 1000 + 10;
  utimesSync(join(folder, "index.html"), later, later);
  expect(await ask("/", again)).toMatchObject({ status: 200, body: "the game" });
});
