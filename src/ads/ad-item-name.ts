import { Capacitor } from "@capacitor/core";
import type { AdKind } from "./ads-bridge";

/** What analytics calls an ad, also in the events of the buttons that offer one. */
export const adItemName = (kind: AdKind): string =>
  `${Capacitor.getPlatform() === "ios" ? "iblk" : "blk"}_${kind}`;
