import type { Plugin } from "vite";

/** Gives every import() a time limit, in the helper that Vite wraps around them. Browsers would wait forever. */
export const codeInTime = (): Plugin => ({
  name: "code-in-time",
  apply: "build",
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler: (code) => ({
      code: [
        'import { codeInTime } from "/src/base/code-in-time";',
        code.replace("export const __vitePreload", "const preload"),
        "export const __vitePreload = (load, files = [], from) =>",
        '  codeInTime(preload(load, files, from), [load, ...files].join(" "));',
      ].join("\n"),
      map: null,
    }),
  },
});
