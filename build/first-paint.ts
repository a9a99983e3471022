import type { Plugin } from "vite";

/** Browsers paint nothing below a style sheet until it has loaded, so the game's come after the start picture. */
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
