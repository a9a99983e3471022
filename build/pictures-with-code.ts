import { readFileSync } from "node:fs";
import type { Plugin } from "vite";

/** The list of what rewards hold has the pictures that several views show of them. */
const views = /\.(tsx|css)$|\/economy\/reward-kinds\.ts$/;
const addresses = /assets\/images\/[\w/]+\.\w+/g;

/** Code that has been fetched ahead tells which pictures its views and styles name: the page asks for them as well. */
export const picturesWithCode = (): Plugin => ({
  name: "pictures-with-code",
  apply: "build",
  renderChunk(code, { moduleIds }) {
    const files = moduleIds.filter((id) => views.test(id)).map((id) => readFileSync(id, "utf8"));
    const named = new Set(files.flatMap((file) => file.match(addresses) ?? []));
    if (named.size === 0) return undefined;
    return {
      code: `${code}\n(globalThis.namedPictures ??= []).push(...${JSON.stringify([...named])});`,
      map: null,
    };
  },
});
