import { Capacitor, registerPlugin } from "@capacitor/core";
import { Preferences } from "@capacitor/preferences";
import { reaction } from "mobx";
import { systemClock } from "../base/clock";
import type { ReportError } from "../base/report-error";
import type { AppLifecycle } from "../device/app-lifecycle";
import { type BrowserDatabase, browserDatabase } from "./browser-database";
import { BrowserProtectedTexts } from "./browser-protected-texts";
import { BrowserTexts } from "./browser-texts";
import { PluginTexts, type TextPlugin } from "./plugin-texts";
import { type PlatformTexts, StoredTexts } from "./stored-texts";

interface PlatformStorage {
  readonly texts: StoredTexts;
  /** Private to the app and encrypted on the disk. */
  readonly protectedTexts: StoredTexts;
}

/** In milliseconds: changes are stored after the frame that shows them; a landing piece takes two frames. */
const frame = 36;

/** The storage for the app's state on this phone or in this browser. */
export function platformStorage(app: AppLifecycle, reportError: ReportError): PlatformStorage {
  const endOfStep = stepsUntilPause(app);
  const stored = (platform: PlatformTexts) => new StoredTexts(platform, endOfStep, reportError);

  const database = browserDatabase();
  const texts = stored(
    Capacitor.isNativePlatform()
      ? new PluginTexts(Preferences, reportError)
      : browserTexts(database, reportError),
  );
  // A page on a plain http address has no encryption, and its network can read all its traffic anyway.
  if (!Capacitor.isNativePlatform() && !crypto.subtle) return { texts, protectedTexts: texts };
  const phoneTexts = async () => new (await import("./phone-protected-texts")).PhoneProtectedTexts();
  const protectedTexts = registerPlugin<TextPlugin>("ProtectedTexts", {
    web: new BrowserProtectedTexts(database),
    android: phoneTexts,
    ios: phoneTexts,
  });
  return { texts, protectedTexts: stored(new PluginTexts(protectedTexts, reportError)) };
}

/** Returns a function that waits for the end of a step, which ends at once when the player leaves. */
function stepsUntilPause(app: AppLifecycle): () => Promise<void> {
  const open = new Set<() => void>();
  const endAll = () => {
    for (const end of open) end();
  };
  reaction(() => app.state, endAll);
  return () =>
    new Promise((resolve) => {
      const end = () => {
        open.delete(end);
        resolve();
      };
      open.add(end);
      if (app.state === "paused") end();
      else systemClock.after(frame, end);
    });
}

function browserTexts(database: BrowserDatabase, reportError: ReportError): BrowserTexts {
  // A hidden window reloads when the player comes back to it.
  const reload = () => {
    if (!document.hidden) location.reload();
  };
  const texts = new BrowserTexts(window, database, systemClock, reload, reportError);
  const checkWindow = () => {
    if (texts.isOutdated()) reload();
  };
  document.addEventListener("visibilitychange", checkWindow);
  window.addEventListener("focus", checkWindow);
  return texts;
}
