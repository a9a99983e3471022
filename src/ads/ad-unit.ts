import { adSettings } from "../device/ad-settings";
import type { AdKind, AdUnit } from "./ads-bridge";

let lastId = 0;

/** Creates an ad with a new id. */
export function newAdUnit(kind: AdKind): AdUnit {
  lastId += 1;
  return { id: lastId, kind, ...adSettings[kind] };
}
