import { Capacitor } from "@capacitor/core";
import { Preferences } from "@capacitor/preferences";
import type { ReportError } from "../base/report-error";
import { ownPlugin } from "../device/own-plugin";
import { BrowserDatabase } from "./browser-database";
import { BrowserPreferences } from "./browser-preferences";
import { BrowserProtectedTexts } from "./browser-protected-texts";
import type { TextFiles } from "./local-cache";
import type { PlatformTexts } from "./stored-texts";

export interface PlatformStorage {
  readonly preferences: PlatformTexts;
  /** Private to the app and encrypted on the disk. */
  readonly protectedTexts: PlatformTexts;
  readonly files: TextFiles;
}

/** Where this phone or browser keeps the app's state. */
export function platformStorage(reportError: ReportError): PlatformStorage {
  const database = new BrowserDatabase();
  const protectedTexts = ownPlugin<PlatformTexts>("ProtectedTexts", new BrowserProtectedTexts(database));
  return Capacitor.isNativePlatform()
    ? { preferences: Preferences, protectedTexts, files: phoneFiles }
    : {
        preferences: new BrowserPreferences(Preferences, database, reportError),
        protectedTexts,
        files: browserFiles(database),
      };
}

const browserFiles = (database: BrowserDatabase): TextFiles => ({
  read: (name) => database.request("files", "readonly", (files) => files.get(name)),
  write: async (name, text) => {
    await database.request("files", "readwrite", (files) => files.put(text, name));
  },
});

const fileNotFound = "OS-PLUG-FILE-0008";

// Browsers never load the plugin.
const filesystem = () => import("@capacitor/filesystem");

const phoneFiles: TextFiles = {
  async read(path) {
    const { Filesystem, Directory, Encoding } = await filesystem();
    try {
      const { data } = await Filesystem.readFile({
        path,
        directory: Directory.Data,
        encoding: Encoding.UTF8,
      });
      return String(data);
    } catch (error) {
      if ((error as { code?: unknown }).code === fileNotFound) return undefined;
      throw error;
    }
  },
  async write(path, data) {
    const { Filesystem, Directory, Encoding } = await filesystem();
    await Filesystem.writeFile({ path, data, directory: Directory.Data, encoding: Encoding.UTF8 });
  },
};
