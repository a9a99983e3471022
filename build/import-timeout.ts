import type { Plugin } from "vite";

/** Gives every import() a time limit, in the helper that Vite wraps around them. Browsers would wait forever. */
export const importTimeout = (): Plugin => ({
  name: "import-timeout",
  apply: "build",
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler: (code) => ({
      code: [
        'import { withImportTimeout } from "/src/base/import-timeout";',
        code.replace("export const __vitePreload", "const preload"),
        "export const __vitePreload = (load, files = [], from) =>",
        '  withImportTimeout(preload(load, files, from), [load, ...files].join(" "));',
      ].join("\n"),
      map: null,
    }),
  },
});
