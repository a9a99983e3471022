import { App } from "@capacitor/app";
import { Capacitor } from "@capacitor/core";
import { Preferences } from "@capacitor/preferences";

/** Where the plugin stores the game's own texts. */
const ownGroup = "CapacitorStorage";

/**
 * What the player agreed to in the consent form. The form stores it in the phone's settings for the app, where every
 * service can read it. The plugin reads there only while configured to. Phones run its calls in order, and these
 * three are sent in one step, so none of the game's own calls comes between them.
 */
export async function readPurposeConsents(): Promise<string> {
  const group =
    Capacitor.getPlatform() === "ios" ? "NativeStorage" : `${(await App.getInfo()).id}_preferences`;
  const [, { value }] = await Promise.all([
    Preferences.configure({ group }),
    Preferences.get({ key: "IABTCF_PurposeConsents" }),
    Preferences.configure({ group: ownGroup }),
  ]);
  return value ?? "";
}
