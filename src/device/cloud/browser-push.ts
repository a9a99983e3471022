import { FirebaseMessaging } from "@capacitor-firebase/messaging";
import type { DevicePush } from "./firebase-push";

/** The page's counterpart of build/push-worker.js. VITE_PUSH_KEY is the public key that messages are signed with. */
export const browserPush: DevicePush = {
  getToken: async () =>
    FirebaseMessaging.getToken({
      vapidKey: import.meta.env.VITE_PUSH_KEY,
      serviceWorkerRegistration: await navigator.serviceWorker.ready,
    }),
  /** Without the browser's subscription a token is useless. The plugin would look for a service worker of its own. */
  async deleteToken() {
    const worker = await navigator.serviceWorker.getRegistration();
    await (await worker?.pushManager.getSubscription())?.unsubscribe();
  },
  async onTap(listener) {
    navigator.serviceWorker.addEventListener("message", ({ data }) => data.tapped && listener(data.tapped));
  },
};
