import { App } from "@capacitor/app";
import { Capacitor } from "@capacitor/core";
import { version } from "../../package.json";

/** The app's version, on phones with its build number, without the date that developers may add. */
export async function readAppVersion(): Promise<string> {
  if (!Capacitor.isNativePlatform()) return version;
  const info = await App.getInfo();
  return `${info.version.replace(/-?\d{8}$/, "")}-${info.build}`;
}
