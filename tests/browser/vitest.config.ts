import { defineConfig } from "vitest/config";

export default defineConfig({
  test: {
    root: "tests/browser",
    include: ["*.test.ts"],
    globalSetup: "./serve-game.ts",
    testTimeout: 120_000,
    maxWorkers: 4,
  },
});
