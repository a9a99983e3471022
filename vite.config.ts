import { defineConfig } from "vitest/config";
import { firstPaint } from "./build/first-paint.ts";
import { offline } from "./build/offline.ts";
import { packed } from "./build/packed.ts";
import { packs } from "./build/packs.ts";
import { securityPolicy } from "./build/security-policy.ts";

export default defineConfig({
  plugins: [firstPaint(), securityPolicy(), offline(), packed(), packs()],
  build: { target: "es2022", assetsInlineLimit: 0, modulePreload: { polyfill: false } },
  test: {
    include: ["{src,build,scripts,server}/**/*.test.{ts,tsx}"],
    // Databases take their time to open on a busy machine.
    hookTimeout: 60_000,
    testTimeout: 20_000,
  },
});
