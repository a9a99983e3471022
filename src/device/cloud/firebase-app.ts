import { Capacitor } from "@capacitor/core";
import { getApps, initializeApp } from "firebase/app";

/** The services' JSON configuration for web apps, from their console; "phone" if only phones' projects have one. */
const configuration = import.meta.env.VITE_FIREBASE ?? "{}";

export function startFirebase(): void {
  if (Capacitor.isNativePlatform() || getApps().length > 0) return;
  initializeApp(JSON.parse(configuration));
}
