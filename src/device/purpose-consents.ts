import { App } from "@capacitor/app";
import { Capacitor } from "@capacitor/core";
import { Preferences } from "@capacitor/preferences";

/** Where the plugin keeps the game's own texts. */
const ownGroup = "CapacitorStorage";

/**
 * What the player agreed to in the consent form, which leaves it among the phone's settings of the app for every service
 * to read. The plugin reads there too while it is told so. Phones do its calls in turn, and these go out in one step:
 * none of the game's comes between them.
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
