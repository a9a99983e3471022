import { defineConfig } from "vitest/config";

export default defineConfig({
  test: {
    root: "tests/browser",
    include: ["*.test.ts"],
    globalSetup: "./serve-game.ts",
    // On a busy machine, what takes a moment elsewhere takes minutes.
    expect: { poll: { timeout: 300_000 } },
    hookTimeout: 900_000,
    testTimeout: 900_000,
    maxWorkers: 4,
  },
});
