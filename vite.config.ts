import { defineConfig } from "vitest/config";
import { atomicBuild } from "./build/atomic-build.ts";
import { compressed } from "./build/compressed.ts";
import { eagerCompilation } from "./build/eager-compilation.ts";
import { firstPaint } from "./build/first-paint.ts";
import { preloadPictures } from "./build/first-pictures.ts";
import { importTimeout } from "./build/import-timeout.ts";
import { kitLayer } from "./build/kit-layer.ts";
import { offline } from "./build/offline.ts";

import { contentPacks } from "./build/packs.ts";
import { picturesWithCode } from "./build/pictures-with-code.ts";
import { securityPolicy } from "./build/security-policy.ts";
import { settings } from "./build/settings.ts";
import { sourceMaps } from "./build/source-maps.ts";

/** Code that several pages share is one file: many small ones would each cost a request. */
const shared = {
  name: "shared",
  test: /[\\/]src[\\/](base|device|texts|storage|reporting|config|navigation|economy|skins|feedback|canvas|kit|player)[\\/]/,
  minShareCount: 2,
};

export default defineConfig({
  // The phone projects contain built pages.
  optimizeDeps: { entries: "index.html" },
  plugins: [
    settings(),
    kitLayer(),
    firstPaint(),
    preloadPictures(),
    picturesWithCode(),
    importTimeout(),
    eagerCompilation(),
    sourceMaps(),
    securityPolicy(),
    offline(),
    compressed(),
    contentPacks(),
    atomicBuild(),
  ],
  build: {
    // The oldest supported browsers. src/tsconfig.json limits the code to functions that they have.
    target: ["ios16", "safari16", "chrome110", "firefox115"],
    assetsInlineLimit: 0,
    modulePreload: { polyfill: false },
    rolldownOptions: {
      output: { codeSplitting: { groups: [shared] } },
      // Compressing the files takes a while.
      checks: { pluginTimings: false },
    },
  },
  test: {
    include: ["{src,art,build,scripts,server,phone}/**/*.test.{ts,tsx}"],
    // On a busy machine, databases are slow to open.
    setupFiles: "tests/support/setup.ts",
    hookTimeout: 300_000,
    testTimeout: 120_000,
  },
});
