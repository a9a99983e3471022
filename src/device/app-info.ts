import { App } from "@capacitor/app";
import { Capacitor } from "@capacitor/core";
import { version } from "../../package.json";

/** The app's name, version and build, as the device reports them. */
export async function readAppInfo() {
  const app = Capacitor.isNativePlatform()
    ? await App.getInfo()
    : { name: document.title, version, build: "web" };
  return { ...app, platform: Capacitor.getPlatform() };
}
