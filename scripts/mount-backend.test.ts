/*
 * Starts the game's server while its data folder is locked, then releases the lock and expects the
 * backend to take over without a restart. Real requests go through the file server and the mounted
 * backend on one port.
 */
import { mkdtempSync, rmSync } from "node:fs";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { lockFolder } from "../server/database/lock-folder";
import { mountBackend } from "./mount-backend.mjs";
import { serve } from "./serve.mjs";

test("the game is served without its database, and uses it as soon as it is available", async () => {
  const folder = mkdtempSync(join(tmpdir(), "data-"));
  vi.stubEnv("DATA_FOLDER", folder);
  vi.stubEnv("DATABASE_URL", "");
  const report = vi.spyOn(console, "error").mockImplementation(() => {});
  const server = await serve("public", 0);
  onTestFinished(() => {
    server.close();
    rmSync(folder, { recursive: true });
    vi.unstubAllEnvs();
  });
  const address = `http://localhost:${(server.address() as AddressInfo).port}`;
  const statusOf = async (path: string) => (await fetch(address + path)).status;

  // The held lock makes the first attempt to open the database fail.
  const leave = lockFolder(folder);
  const mounting = mountBackend(server);
  // The call to /health waits for that attempt, so the reason has been reported once the 503
  // arrives.
  expect([await statusOf("/health"), await statusOf("/manifest.webmanifest")]).toEqual([503, 200]);
  expect(report.mock.calls.join()).toContain("Another server");
  leave();
  // Resolves after a later attempt succeeds; attempts are five seconds apart.
  const backend = await mounting;
  expect(await statusOf("/health")).toBe(200);
  await backend?.close();
});
