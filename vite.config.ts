import { defineConfig } from "vitest/config";
import { atOnce } from "./build/at-once.ts";
import { codeInTime } from "./build/code-in-time.ts";
import { compiledAhead } from "./build/compiled-ahead.ts";
import { firstPaint } from "./build/first-paint.ts";
import { preloadPictures } from "./build/first-pictures.ts";
import { kitLayer } from "./build/kit-layer.ts";
import { offline } from "./build/offline.ts";
import { packed } from "./build/packed.ts";
import { contentPacks } from "./build/packs.ts";
import { picturesWithCode } from "./build/pictures-with-code.ts";
import { securityPolicy } from "./build/security-policy.ts";
import { settings } from "./build/settings.ts";
import { sourceMaps } from "./build/source-maps.ts";

/** What several pages are made of comes as one file: each of many small ones would cost a way to the server. */
const shared = {
  name: "shared",
  test: /[\\/]src[\\/](base|device|texts|storage|reporting|config|navigation|economy|skins|feedback|canvas|kit|player)[\\/]/,
  minShareCount: 2,
};

export default defineConfig({
  // The phones' projects hold built pages.
  optimizeDeps: { entries: "index.html" },
  plugins: [
    settings(),
    kitLayer(),
    firstPaint(),
    preloadPictures(),
    picturesWithCode(),
    codeInTime(),
    compiledAhead(),
    sourceMaps(),
    securityPolicy(),
    offline(),
    packed(),
    contentPacks(),
    atOnce(),
  ],
  build: {
    // The oldest that play everything. src/tsconfig.json keeps to what they know.
    target: ["ios16", "safari16", "chrome110", "firefox115"],
    assetsInlineLimit: 0,
    modulePreload: { polyfill: false },
    rolldownOptions: {
      output: { codeSplitting: { groups: [shared] } },
      // Packing the texts takes its time.
      checks: { pluginTimings: false },
    },
  },
  test: {
    include: ["{src,art,build,scripts,server,phone}/**/*.test.{ts,tsx}"],
    // Databases take their time to open on a busy machine.
    setupFiles: "tests/support/patience.ts",
    hookTimeout: 300_000,
    testTimeout: 120_000,
  },
});
