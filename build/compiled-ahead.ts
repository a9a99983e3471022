import type { Plugin } from "vite";

/**
 * Chrome compiles all functions of such a file while it comes, beside the page's own thread. Else it compiles each one there
 * when it is first called, and most of a celebration's are.
 */
export const compiledAhead = (): Plugin => ({
  name: "compiled-ahead",
  apply: "build",
  generateBundle: {
    // Only the first line counts.
    order: "post",
    handler(_, bundle) {
      for (const file of Object.values(bundle)) {
        if (file.type !== "chunk") continue;
        file.code = `//# allFunctionsCalledOnLoad\n${file.code}`;
        const map = bundle[`${file.fileName}.map`];
        // One line further down.
        if (map?.type === "asset") map.source = `${map.source}`.replace('"mappings":"', "$&;");
      }
    },
  },
});
