import type { Plugin } from "vite";

/**
 * Makes Chrome compile all functions of a file while it downloads, off the main thread. Otherwise it compiles each on
 * the main thread when it is first called, and animations call many for the first time.
 */
export const eagerCompilation = (): Plugin => ({
  name: "eager-compilation",
  apply: "build",
  generateBundle: {
    // Chrome reads only the first line.
    order: "post",
    handler(_, bundle) {
      for (const file of Object.values(bundle)) {
        if (file.type !== "chunk") continue;
        file.code = `//# allFunctionsCalledOnLoad\n${file.code}`;
        const map = bundle[`${file.fileName}.map`];
        // Everything has moved down by one line.
        if (map?.type === "asset") map.source = `${map.source}`.replace('"mappings":"', "$&;");
      }
    },
  },
});
