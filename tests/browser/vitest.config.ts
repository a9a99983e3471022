import { defineConfig } from "vitest/config";
import { findChromium } from "../../scripts/setup.mjs";

const inBrowser = (name: string, program: string | undefined, files: string) => ({
  test: {
    name,
    root: "tests/browser",
    include: [`${files}.test.ts`],
    env: { CHROMIUM: program },
    // Long enough for busy machines.
    expect: { poll: { timeout: 300_000 } },
    hookTimeout: 900_000,
    testTimeout: 900_000,
  },
});

const { OLDEST_CHROMIUM: oldest } = process.env;

export default defineConfig({
  test: {
    globalSetup: "tests/browser/serve-game.ts",
    projects: [
      // The tests whose results may differ in an old browser: starting, storing, updating, and each game mode.
      // They take long, so they should start first: projects run in the order of their names.
      ...(oldest ? [inBrowser("Chromium 110", oldest, "{app,modes,new-version,storage}")] : []),
      inBrowser("today's Chromium", findChromium(), "*"),
    ],
  },
});
