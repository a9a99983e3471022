import { App } from "@capacitor/app";
import { Capacitor } from "@capacitor/core";
import { version } from "../../package.json";

/** The app's version, on phones with the number of its build. A date at its end is for those who build it. */
export async function readAppVersion(): Promise<string> {
  if (!Capacitor.isNativePlatform()) return version;
  const info = await App.getInfo();
  return `${info.version.replace(/-?\d{8}$/, "")}-${info.build}`;
}
