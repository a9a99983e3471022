import { observableRef, runInAction } from "mobx";
import type { ReportError } from "../base/report-error";
import type { DevicesUtils } from "../device/devices-utils";
import { newDeviceId } from "../device/new-device-id";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { Log } from "../reporting/log";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { adjustConfigByDeviceInfo } from "./adjust-config-by-device-info";
import type { CloudMessagingStore } from "./cloud-messaging-store";
import type { NetworkHelper } from "./network-helper";
import { storedUserInfo, type UserInfo } from "./records";

interface UserServices {
  readonly network: NetworkHelper;
  readonly messaging: Pick<CloudMessagingStore, "getToken">;
  readonly device: Pick<typeof DevicesUtils, "getDeviceInfo">;
  readonly preferences: Pick<SharedPreferenceHelper, "read" | "write" | "update">;
  readonly analytics: Pick<AnalyticsUtil, "logEvent" | "logUserAction" | "setUserId" | "setUserProperty">;
  readonly reportError: ReportError;
}

/** The player's account. There is no sign-up: each installation logs in with its own secret. */
export class UserStore {
  @observableRef accessor userInfo: UserInfo | undefined;
  private starting: Promise<void> | undefined;
  private retryCount = 0;

  constructor(private readonly services: UserServices) {
    services.network.setApiToken(
      () => this.userInfo?.token ?? "",
      () => this.login(),
    );
    adjustConfigByDeviceInfo(services).catch((error) =>
      services.reportError(error, "The device's info can't be read"),
    );
  }

  /** Resolves when there is an account. If that fails, the next call tries again. */
  init(): Promise<void> {
    this.starting ??= this.start().catch((error) => {
      this.starting = undefined;
      this.retryCount += 1;
      this.services.reportError(error, "user init deviceToken error");
      throw error;
    });
    return this.starting;
  }

  private async start(): Promise<void> {
    const { preferences, analytics, reportError } = this.services;
    const stored = await preferences.read(storedUserInfo);
    if (stored?.uid && stored.token) this.show(stored);
    Log.i(`UserStore Init loginOver:${this.userInfo !== undefined}`, "Account");
    const { uid, createdAtTimestamp } = this.userInfo ?? (await this.login());
    analytics.setUserProperty("user_created_timestamp", String(createdAtTimestamp));
    analytics.setUserId(uid);
    this.registerDevice().catch((error) => reportError(error, "The device could not be registered"));
  }

  private async login(): Promise<UserInfo> {
    const { network, preferences, analytics } = this.services;
    const secret = await preferences.update(preferenceKeys.deviceId, (id) => id || newDeviceId());
    const deviceToken = this.userInfo?.deviceToken ?? null;
    const report = (result: 0 | 1) =>
      analytics.logEvent("device_login", { result, retry_count: this.retryCount });
    try {
      const userInfo = { ...(await network.login(secret)), deviceToken };
      analytics.logEvent("login_success");
      report(1);
      this.show(userInfo);
      void preferences.write(storedUserInfo, userInfo);
      return userInfo;
    } catch (error) {
      report(0);
      throw error;
    }
  }

  /** Registers the token and the language for push messages. Without a token there is nothing to register. */
  private async registerDevice(): Promise<void> {
    const { network, messaging, device, preferences, analytics } = this.services;
    const deviceToken = await messaging.getToken();
    const { userInfo } = this;
    if (!deviceToken || !userInfo) return;
    analytics.logEvent("token_fetched");
    const { uid } = userInfo;
    const info = {
      ...(await device.getDeviceInfo()),
      // The device's own id is the login's secret, so it is left out.
      androidId: "",
      deviceId: "",
      pushType: "FCM",
      uid,
      deviceToken,
    };
    const description = JSON.stringify({ ...info, deviceToken: "" });
    const isKnown = (await preferences.read(preferenceKeys.deviceInfo)) === description;
    if (isKnown && userInfo.deviceToken === deviceToken) return;

    const report = (result: 0 | 1) =>
      analytics.logEvent("report_token", { result, retry_count: this.retryCount });
    try {
      await network.createDevice(info);
    } catch (error) {
      report(0);
      throw error;
    }
    // A login may have changed the record meanwhile.
    const registered = { ...(this.userInfo ?? userInfo), deviceToken };
    this.show(registered);
    void preferences.write(storedUserInfo, registered);
    void preferences.write(preferenceKeys.deviceInfo, description);
    analytics.logEvent("token_reported");
    report(1);
  }

  private show(userInfo: UserInfo): void {
    runInAction(() => {
      this.userInfo = userInfo;
    });
  }
}
