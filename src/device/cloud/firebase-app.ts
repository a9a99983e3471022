import { Capacitor } from "@capacitor/core";
import { getApps, initializeApp } from "firebase/app";

/** As the services' console gives it to web apps, in JSON. Phones' projects bring their own: there it says "phone". */
const configuration = import.meta.env.VITE_FIREBASE ?? "{}";

export function startFirebase(): void {
  if (Capacitor.isNativePlatform() || getApps().length > 0) return;
  initializeApp(JSON.parse(configuration));
}
