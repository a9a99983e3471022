import { adSettings } from "../device/ad-settings";
import type { AdKind, AdUnit } from "./ads-bridge";

let lastId = 0;

/** An ad that the service hasn't heard of before. */
export function newAdUnit(kind: AdKind): AdUnit {
  lastId += 1;
  return { id: lastId, kind, ...adSettings[kind] };
}
