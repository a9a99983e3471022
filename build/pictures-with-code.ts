import { readFileSync } from "node:fs";
import type { Plugin } from "vite";

/** The files whose pictures a page shows. The kinds of rewards name pictures that several views show. */
const views = /\.(tsx|css)$|\/economy\/reward-kinds\.ts$/;
const addresses = /assets\/images\/[\w/]+\.\w+/g;

/** Adds to each chunk the list of pictures in its views and styles: the page prefetches them along with the code. */
export const picturesWithCode = (): Plugin => ({
  name: "pictures-with-code",
  apply: "build",
  renderChunk(code, { moduleIds }) {
    const files = moduleIds.filter((id) => views.test(id)).map((id) => readFileSync(id, "utf8"));
    const named = new Set(files.flatMap((file) => file.match(addresses) ?? []));
    if (named.size === 0) return undefined;
    return {
      code: `${code}\n(globalThis.referencedPictures ??= []).push(...${JSON.stringify([...named])});`,
      map: null,
    };
  },
});
