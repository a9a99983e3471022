import { defineConfig } from "vitest/config";
import { findChromium } from "../../scripts/setup.mjs";

const inBrowser = (name: string, program: string | undefined, files: string) => ({
  test: {
    name,
    root: "tests/browser",
    include: [`${files}.test.ts`],
    env: { CHROMIUM: program },
    // On a busy machine, what takes a moment elsewhere takes minutes.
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
      // What can differ there: how the game starts, keeps what is played and changes its version, and a way through each mode.
      // These tests take long, so they begin first: projects run in the order of their names.
      ...(oldest ? [inBrowser("Chromium 110", oldest, "{app,modes,new-version,storage}")] : []),
      inBrowser("today's Chromium", findChromium(), "*"),
    ],
  },
});
