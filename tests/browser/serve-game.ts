import type { AddressInfo } from "node:net";
import type { TestProject } from "vitest/node";
import { serve } from "../../scripts/serve.mjs";

declare module "vitest" {
  interface ProvidedContext {
    address: string;
  }
}

/** Serves the built game to all tests: GAME names its folder. */
export default async function serveGame(project: TestProject): Promise<() => void> {
  const server = await serve(process.env.GAME ?? "dist", 0);
  project.provide("address", `http://localhost:${(server.address() as AddressInfo).port}`);
  return () => server.close();
}
