import { Capacitor } from "@capacitor/core";
import { systemClock } from "../base/clock";
import { browserDatabase } from "../storage/browser-database";
import { BrowserLogFolder } from "./browser-log-folder";
import type { LogFolder } from "./log-folder";

/** The folder for the log on this phone or in this browser. */
export async function getLogFolder(): Promise<LogFolder> {
  if (!Capacitor.isNativePlatform()) return new BrowserLogFolder(browserDatabase(), systemClock);
  const { PhoneLogFolder } = await import("./phone-log-folder");
  return new PhoneLogFolder();
}
