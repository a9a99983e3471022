import type { Plugin } from "vite";

/** Browsers paint nothing before the styles that are in sight: those of the game come after the start picture. */
export const firstPaint = (): Plugin => ({
  name: "first-paint",
  apply: "build",
  transformIndexHtml: {
    order: "post",
    handler: (page) => {
      const styles = /\s*<link rel="stylesheet"[^>]*>/g;
      const links = page.match(styles) ?? [];
      return page.replace(styles, "").replace(/\s*<\/body>/, (end) => links.join("") + end);
    },
  },
});
