import { Capacitor } from "@capacitor/core";
import { Preferences } from "@capacitor/preferences";
import { systemClock } from "../base/clock";
import type { ReportError } from "../base/report-error";
import { ownPlugin } from "../device/own-plugin";
import { BrowserDatabase } from "./browser-database";
import { BrowserProtectedTexts } from "./browser-protected-texts";
import { BrowserTexts } from "./browser-texts";
import type { TextFiles } from "./local-cache";
import type { PlatformTexts } from "./stored-texts";

interface PlatformStorage {
  readonly preferences: PlatformTexts;
  /** Private to the app and encrypted on the disk. */
  readonly protectedTexts: PlatformTexts;
  readonly files: TextFiles;
}

/** Where this phone or browser keeps the app's state. */
export function platformStorage(reportError: ReportError): PlatformStorage {
  const database = new BrowserDatabase();
  const protectedTexts = ownPlugin<PlatformTexts>("ProtectedTexts", new BrowserProtectedTexts(database));
  if (Capacitor.isNativePlatform()) return { preferences: Preferences, protectedTexts, files: phoneFiles };

  // A window that nobody sees has time until the player comes back to it.
  const startAfresh = () => {
    if (!document.hidden) location.reload();
  };
  const preferences = new BrowserTexts(window, database, systemClock, startAfresh, reportError);
  const checkWindow = () => {
    if (preferences.isOutdated()) startAfresh();
  };
  document.addEventListener("visibilitychange", checkWindow);
  window.addEventListener("focus", checkWindow);
  return { preferences, protectedTexts, files: filesAmong(preferences) };
}

/** Browsers have no files of their own: there they lie among the preferences. */
const filesAmong = (texts: PlatformTexts): TextFiles => ({
  read: async (name) => (await texts.get({ key: name })).value ?? undefined,
  write: (name, text) => texts.set({ key: name, value: text }),
});

/** The app's own folder. Browsers never load the plugin. */
const phoneFiles: TextFiles = {
  async read(path) {
    const { Filesystem, Directory, Encoding } = await import("@capacitor/filesystem");
    const directory = Directory.Data;
    // Not every phone says clearly that a file doesn't exist when it is asked to read it.
    const { files } = await Filesystem.readdir({ path: "", directory });
    if (!files.some(({ name }) => name === path)) return undefined;
    return String((await Filesystem.readFile({ path, directory, encoding: Encoding.UTF8 })).data);
  },
  async write(path, data) {
    const { Filesystem, Directory, Encoding } = await import("@capacitor/filesystem");
    await Filesystem.writeFile({ path, data, directory: Directory.Data, encoding: Encoding.UTF8 });
  },
};
