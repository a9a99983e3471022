import type { Plugin } from "vite";

/** Vite's helper fetches what an import() needs. Browsers would wait for its answer for ever. */
export const codeInTime = (): Plugin => ({
  name: "code-in-time",
  apply: "build",
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler: (code) => ({
      code: [
        'import { codeInTime } from "/src/base/code-in-time";',
        code.replace("export const __vitePreload", "const preload"),
        "export const __vitePreload = (load, files, from) => codeInTime(preload(load, files, from), files);",
      ].join("\n"),
      map: null,
    }),
  },
});
