import { Capacitor } from "@capacitor/core";
import { Preferences } from "@capacitor/preferences";
import { FirebaseMessaging } from "@capacitor-firebase/messaging";
import { fallback, object, optional, parse, string } from "valibot";
import { browserPush } from "./browser-push";
import type { PushMessage, PushService } from "./cloud-services";
import type { Switchable } from "./consent-gated-service";
import { phonePush } from "./phone-push";

/** The parts of push messages that differ between phones and browsers. */
export interface DevicePush {
  getToken(): Promise<{ token: string }>;
  deleteToken(): Promise<unknown>;
  /** Passes on the data of a message that the player has tapped. */
  onTap(listener: (data: unknown) => void): Promise<unknown>;
}

const text = fallback(optional(string()), undefined);
const messageSchema = fallback(object({ uri: text, cmd: text }), {});

/** A preference's name on the device. */
const hasToken = "push_has_token";

export class FirebasePushService implements PushService, Switchable {
  private readonly device = Capacitor.isNativePlatform() ? phonePush : browserPush;
  private decide!: (token: Promise<string> | undefined) => void;
  private readonly token = new Promise<string | undefined>((resolve) => {
    this.decide = resolve;
  });

  async allow(isAllowed: boolean): Promise<void> {
    if (isAllowed) (await import("./firebase-app")).startFirebase();
    else await this.deleteToken();
  }

  async allowMessages(isAllowed: boolean): Promise<void> {
    // Messages to all players go to every device with a token, without a server of ours.
    this.decide(isAllowed ? this.fetchToken() : undefined);
    await (isAllowed ? this.token : this.deleteToken());
  }

  /** If the device refuses a token, that was reported when messages were allowed. */
  getToken = () => this.token.catch(() => undefined);

  async onMessage(listener: (message: PushMessage) => void): Promise<void> {
    await FirebaseMessaging.addListener("notificationReceived", ({ notification }) =>
      listener(parse(messageSchema, notification.data)),
    );
  }

  async onMessageOpenedApp(listener: (message: PushMessage) => void): Promise<void> {
    await this.device.onTap((data) => listener(parse(messageSchema, data)));
  }

  private async fetchToken(): Promise<string> {
    await Preferences.set({ key: hasToken, value: "true" });
    return (await this.device.getToken()).token;
  }

  /** Phones that once had a token make a new one at each start. Devices that never had one make no request. */
  private async deleteToken(): Promise<void> {
    if ((await Preferences.get({ key: hasToken })).value) await this.device.deleteToken();
  }
}
