import { Preferences } from "@capacitor/preferences";
import { FirebaseMessaging } from "@capacitor-firebase/messaging";
import type { DevicePush } from "./firebase-push";

/** A preference's name on the device. */
const latestTap = "push_latest_tap";

export const phonePush: DevicePush = {
  getToken: () => FirebaseMessaging.getToken(),
  deleteToken: () => FirebaseMessaging.deleteToken(),
  onTap: (listener) =>
    FirebaseMessaging.addListener("notificationActionPerformed", async ({ actionId, notification }) => {
      if (actionId === "tap" && (await isNew(notification.id))) listener(notification.data);
    }),
};

/** An Android app that is reopened from the list of recent ones receives the tap that launched it once more. */
async function isNew(id = ""): Promise<boolean> {
  const { value } = await Preferences.get({ key: latestTap });
  await Preferences.set({ key: latestTap, value: id });
  return !id || id !== value;
}
