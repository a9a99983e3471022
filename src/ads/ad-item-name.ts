import { Capacitor } from "@capacitor/core";
import type { AdKind } from "./ads-bridge";

/** The ad's name in analytics, also used in events of the buttons that offer one. */
export const adItemName = (kind: AdKind): string =>
  `${Capacitor.getPlatform() === "ios" ? "iblk" : "blk"}_${kind}`;
