/**
 * Keeps the files of one version of the app on the device, so that it starts and plays without a network. What few players
 * need comes when they first ask for it, and stays.
 * A new version loads its changed files in the background. Then each page that starts gets it, and those that are open
 * keep the files of theirs.
 */
const list = FILES;
const files = new Map(list);
const [spoken] = navigator.language.split("-");
const cacheName = "files";
/** Where the version in force notes what it needs. */
const listName = "/needed";
const keyOf = (path) => `${path}?${files.get(path)}`;

self.addEventListener("install", (event) => event.waitUntil(loadMissing().then(() => self.skipWaiting())));
self.addEventListener("activate", (event) => event.waitUntil(dropOld().then(() => self.clients.claim())));
self.addEventListener("fetch", (event) => {
  const { request } = event;
  const { origin, pathname } = new URL(request.url);
  if (request.method !== "GET" || origin !== self.location.origin) return;
  const path = request.mode === "navigate" ? "/" : pathname;
  if (files.has(path) || path.startsWith("/assets/")) event.respondWith(answer(path, request));
});

async function answer(path, request) {
  const cache = await caches.open(cacheName);
  // What this version doesn't know is asked for by a page of the one before.
  if (!files.has(path)) return (await cache.match(path, { ignoreSearch: true })) ?? fetch(request);
  return (await cache.match(keyOf(path))) ?? load(path, cache).catch(() => fetch(request));
}

async function loadMissing() {
  const cache = await caches.open(cacheName);
  const entries = list.values();
  const loadInTurn = async () => {
    for (const [path, , language = spoken] of entries) {
      if (await cache.match(keyOf(path))) continue;
      // Whoever has asked for it in an earlier version will need it again.
      if (language !== spoken && !(await cache.match(path, { ignoreSearch: true }))) continue;
      // The page may just have fetched it. Where it was an older one, or never came, it is asked for again.
      await load(path, cache).catch(() => load(path, cache, "reload"));
    }
  };
  // One after the other, so many small files would keep a distant server busy for a minute.
  await Promise.all([loadInTurn(), loadInTurn(), loadInTurn(), loadInTurn()]);
}

async function load(path, cache, mode) {
  const response = await fetch(path, { cache: mode, signal: AbortSignal.timeout(60_000) });
  // What isn't the file would take its place on the device for good.
  if ((await versionOf(response.clone())) !== files.get(path)) throw new Error(`${path} is another file`);
  await cache.put(keyOf(path), response.clone());
  return response;
}

async function versionOf(response) {
  const hash = await crypto.subtle.digest("SHA-256", await response.arrayBuffer());
  return Array.from(new Uint8Array(hash, 0, 4), (byte) => byte.toString(16).padStart(2, "0")).join("");
}

/** Pages may still be open with the version before this one. What is older goes. */
async function dropOld() {
  const cache = await caches.open(cacheName);
  const current = Array.from(files.keys(), keyOf);
  const before = await (await cache.match(listName))?.json();
  await cache.put(listName, new Response(JSON.stringify(current)));
  if (!before) return;
  const needed = new Set([listName, ...before, ...current]);
  for (const { url } of await cache.keys())
    if (!needed.has(url.slice(self.location.origin.length))) await cache.delete(url);
}
