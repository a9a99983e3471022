import type { Plugin } from "vite";

/** Styles of the kit lie below all others: what a page says of its buttons counts, whichever file comes first. */
export const kitLayer = (): Plugin => ({
  name: "kit-layer",
  enforce: "pre",
  transform: (code, id) => (/\/src\/kit\/[^?]*\.css/.test(id) ? `@layer kit {\n${code}\n}` : undefined),
});
