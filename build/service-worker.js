/**
 * Keeps the files of one version of the app on the device, so that it starts and plays offline. Files that few players
 * need are stored when they are first requested. A new version loads its changed files in the background. Pages that
 * start after that use it, and open pages keep the files of their own version.
 */
const list = FILES;
const files = new Map(list);
const [playerLanguage] = navigator.language.split("-");
const cacheName = "files";
/** The cache entry with the list of files that the active version needs. */
const listName = "/needed";
const keyOf = (path) => `${path}?${files.get(path)}`;

self.addEventListener("install", (event) => event.waitUntil(loadMissing().then(() => self.skipWaiting())));
self.addEventListener("activate", (event) => event.waitUntil(deleteOld().then(() => self.clients.claim())));
self.addEventListener("fetch", (event) => {
  const { request } = event;
  const { origin, pathname } = new URL(request.url);
  if (request.method !== "GET" || origin !== self.location.origin) return;
  const path = request.mode === "navigate" ? "/" : pathname;
  if (files.has(path) || path.startsWith("/assets/")) event.respondWith(answer(path, request));
});

async function answer(path, request) {
  const cache = await caches.open(cacheName);
  // A page of the previous version asks for files that this one doesn't have.
  if (!files.has(path)) return (await cache.match(path, { ignoreSearch: true })) ?? fetch(request);
  return (await cache.match(keyOf(path))) ?? load(path, cache).catch(() => fetch(request));
}

async function loadMissing() {
  const cache = await caches.open(cacheName);
  const entries = list.values();
  const loadInTurn = async () => {
    for (const [path, , language = playerLanguage] of entries) {
      if (await cache.match(keyOf(path))) continue;
      // A player who needed the file in an earlier version will need it again.
      if (language !== playerLanguage && !(await cache.match(path, { ignoreSearch: true }))) continue;
      // The browser's own cache may have it. If that is an older version, or the request fails, bypass the cache.
      await load(path, cache).catch(() => load(path, cache, "reload"));
    }
  };
  // One at a time, so many small files would take a minute from a distant server.
  await Promise.all([loadInTurn(), loadInTurn(), loadInTurn(), loadInTurn()]);
}

async function load(path, cache, mode) {
  const response = await fetch(path, { cache: mode, signal: AbortSignal.timeout(60_000) });
  // Anything else, such as a login page, would replace the file on the device for good.
  if ((await versionOf(response.clone())) !== files.get(path)) throw new Error(`${path} is another file`);
  await cache.put(keyOf(path), response.clone());
  return response;
}

async function versionOf(response) {
  const hash = await crypto.subtle.digest("SHA-256", await response.arrayBuffer());
  return Array.from(new Uint8Array(hash, 0, 4), (byte) => byte.toString(16).padStart(2, "0")).join("");
}

/** Keeps the files of the previous version, since its pages may still be open, and deletes older ones. */
async function deleteOld() {
  const cache = await caches.open(cacheName);
  const current = Array.from(files.keys(), keyOf);
  const before = await (await cache.match(listName))?.json();
  await cache.put(listName, new Response(JSON.stringify(current)));
  if (!before) return;
  const needed = new Set([listName, ...before, ...current]);
  for (const { url } of await cache.keys())
    if (!needed.has(url.slice(self.location.origin.length))) await cache.delete(url);
}
