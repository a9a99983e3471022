/*
 * Runs the service worker's source with a cache in memory and a scripted network, and checks what
 * it requests, stores and answers. A list of files with their hashes takes the place of FILES
 * before the code is evaluated with made-up globals. Requests are recorded in order, and the cache
 * is open to the tests, so they can add a file of an earlier version before the installation.
 */
import { createHash } from "node:crypto";
import { readFileSync } from "node:fs";
import { expect, test } from "vitest";

const code = readFileSync(new URL("service-worker.js", import.meta.url), "utf8");
const origin = "https://play.example";

/** The answers to successive requests for a path; `undefined` is a failed request. */
type Answers = Record<string, (string | undefined)[]>;

/** A German player's browser, and a game in which each file contains its own path. */
function setUp(list: readonly (readonly string[])[], answers: Answers = {}) {
  const kept = new Map<string, Response>();
  const asked: string[] = [];
  const cache = {
    match: async (key: string, { ignoreSearch = false } = {}) => {
      // Keys look like /assets/old.json?12345678. When the search is ignored, the bare path finds
      // an entry of whatever version.
      const isSame = (other: string) => other === key || (ignoreSearch && other.startsWith(`${key}?`));
      // The body of a response can be read only once, so the stored one stays unread and a copy
      // goes out.
      return kept.get([...kept.keys()].find(isSame) ?? "")?.clone();
    },
    put: async (key: string, response: Response) => void kept.set(key, response),
  };
  const fetch = async (file: string | { url: string }) => {
    const path = typeof file === "string" ? file : new URL(file.url).pathname;
    asked.push(path);
    // Once the scripted answers are used up, a file contains its own path again. So [undefined]
    // stands for one failure followed by success.
    const answer = answers[path]?.length ? answers[path].shift() : path;
    if (answer === undefined) throw new TypeError("No network");
    return new Response(answer);
  };
  const listeners = new Map<string, (event: object) => void>();
  const self = {
    location: new URL(`${origin}/service-worker.js`),
    addEventListener: (name: string, listener: () => void) => listeners.set(name, listener),
    skipWaiting() {},
  };
  // Has to agree with the worker's versionOf: the first four bytes of the SHA-256 hash, as eight
  // hex digits.
  const versionOf = (path = "") => createHash("sha256").update(path).digest("hex").slice(0, 8);
  const files = list.map(([path, ...language]) => [path, versionOf(path), ...language]);
  const worker = code.replace("FILES", JSON.stringify(files));
  new Function("self", "navigator", "caches", "fetch", worker)(
    self,
    { language: "de-AT" },
    { open: async () => cache },
    fetch,
  );
  const tell = (name: string, event: object) =>
    new Promise((resolve) => {
      // Resolving with the worker's promise makes the caller wait for its work, and passes on its
      // failure. For a request that the worker leaves alone, the promise never settles.
      const answer = (work: unknown) => resolve(work);
      listeners.get(name)?.({ ...event, waitUntil: answer, respondWith: answer });
    });
  return {
    asked,
    kept,
    install: () => tell("install", {}),
    ask: async (path: string) =>
      ((await tell("fetch", { request: { method: "GET", url: origin + path } })) as Response).text(),
  };
}

/**
 * A file without a language counts as one in the player's own, "de" from de-AT. "fr" and "none"
 * both differ from that, so those files wait for a request.
 */
const game = [
  ["/"],
  ["/assets/game.js"],
  ["/assets/de.js", "de"],
  ["/assets/fr.js", "fr"],
  ["/assets/old.json", "none"],
];

test("the game and the player's language are stored at once, and other files when they are first requested", async () => {
  const { asked, install, ask } = setUp(game);
  await install();
  // Sorted, because several downloads run side by side. The splice also empties the record, so the
  // last check sees only later requests.
  expect(asked.splice(0).sort()).toEqual(["/", "/assets/de.js", "/assets/game.js"]);
  expect([await ask("/assets/fr.js"), await ask("/assets/fr.js")]).toEqual([
    "/assets/fr.js",
    "/assets/fr.js",
  ]);
  expect(asked).toEqual(["/assets/fr.js"]);
});

test("a new version also loads files that the player requested in an earlier one", async () => {
  const { asked, install, kept } = setUp(game);
  kept.set("/assets/old.json?12345678", new Response("as it was"));
  await install();
  expect(asked).toContain("/assets/old.json");
  expect(asked).not.toContain("/assets/fr.js");
});

test("a failed download is repeated, and an answer with other content is never stored", async () => {
  // The first two files succeed at the second attempt of the installation, which skips fr.js. The
  // first request for fr.js uses up both wrong answers: one is refused by its hash, and the other
  // is passed on to the page without being stored.
  const { asked, install, ask } = setUp(game, {
    "/assets/game.js": [undefined],
    "/assets/de.js": ["Sign in"],
    "/assets/fr.js": ["Sign in", "Sign in"],
  });
  await install();
  asked.length = 0;
  expect([await ask("/assets/game.js"), await ask("/assets/de.js")]).toEqual([
    "/assets/game.js",
    "/assets/de.js",
  ]);
  expect(asked).toEqual([]);
  expect([await ask("/assets/fr.js"), await ask("/assets/fr.js")]).toEqual(["Sign in", "/assets/fr.js"]);
  // A file that is needed at once and is wrong twice makes the whole installation fail.
  await expect(setUp(game, { "/": ["Sign in", "Sign in"] }).install()).rejects.toThrow("/ is another file");
});
