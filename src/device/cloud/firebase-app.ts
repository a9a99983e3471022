import { Capacitor } from "@capacitor/core";
import { getApps, initializeApp } from "firebase/app";

/**
 * The services' JSON configuration for web apps, from their console. For phones it is "phone": their projects have
 * their own.
 */
const configuration = import.meta.env.VITE_FIREBASE ?? "{}";

export function startFirebase(): void {
  if (Capacitor.isNativePlatform() || getApps().length > 0) return;
  initializeApp(JSON.parse(configuration));
}
