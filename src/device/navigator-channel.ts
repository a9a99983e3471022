import { WebPlugin } from "@capacitor/core";
import type { DynamicLinks } from "./cloud/dynamic-links";
import { ownPlugin } from "./own-plugin";

interface NavigatorPlugin {
  addListener(event: "openLink", onLink: (event: { link: string }) => void): Promise<unknown>;
}

const navigatorPlugin = ownPlugin<NavigatorPlugin>("Navigator", new WebPlugin());

/** Links that the native code around the app hands in, for instance out of a notification. */
export class NavigatorChannel implements DynamicLinks {
  async listen(onLink: (link: string) => void): Promise<void> {
    await navigatorPlugin.addListener("openLink", ({ link }) => onLink(link));
  }
}
