import type { Plugin } from "vite";

/** Puts the kit's styles into a cascade layer: pages can override them, whichever file loads first. */
export const kitLayer = (): Plugin => ({
  name: "kit-layer",
  enforce: "pre",
  transform: (code, id) => (/\/src\/kit\/[^?]*\.css/.test(id) ? `@layer kit {\n${code}\n}` : undefined),
});
