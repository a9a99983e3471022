import { parseObject } from "../../base/parse-object";
import type { FetchedConfig } from "./remote-config-service";

/**
 * Remote configuration from a static file with one JSON object. Values that the app reads as JSON texts may be
 * written as plain JSON.
 */
export async function fetchConfigFile(address: string, timeout: number): Promise<FetchedConfig> {
  const response = await fetch(address, { cache: "no-cache", signal: AbortSignal.timeout(timeout) });
  if (!response.ok) throw new Error(`Remote configuration answered with status ${response.status}`);
  const texts = Object.entries(parseObject(await response.text())).map(([key, value]) => [
    key,
    typeof value === "string" ? value : JSON.stringify(value),
  ]);
  return Object.fromEntries(texts);
}
