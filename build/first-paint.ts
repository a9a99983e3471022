import type { Plugin } from "vite";

/** Browsers paint nothing before the styles that are in sight: those of the game come after the start picture. */
export const firstPaint = (): Plugin => ({
  name: "first-paint",
  apply: "build",
  transformIndexHtml: {
    order: "post",
    handler: (page) => page.replace(/(\s*<link rel="stylesheet"[^>]*>)(.*)(\s*<\/body>)/s, "$2$1$3"),
  },
});
