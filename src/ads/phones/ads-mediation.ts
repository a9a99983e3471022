/*
 * Runs rewarded videos, interstitials, a banner and the consent form on top of the plugins that
 * the page's window holds. Calls for ads go to one unit per kind of ad. The plugin's events come
 * back from the page through `followPlugin` to the same unit, which reports them with `tell` to
 * whoever listens to this object. Calls about consent and the start first wait for `hasPlugins`,
 * and the stored consent is handed to the mediation before it is initialised.
 */
import { WebPlugin } from "@capacitor/core";
import { type Clock, pause } from "../../base/clock";
import type { AdKind, AdUnit } from "../ads-bridge";
import { ConsentForm, consentStatus } from "./consent-form";
import { FullScreenUnit } from "./full-screen-unit";
import { callbackName } from "./phone-ads";
import { followPlugin } from "./plugin-events";
import type { AdInfo, PhoneWindow, Tell } from "./plugins";
import { SharedBanner } from "./shared-banner";

/** In milliseconds. */
const longestWaitForPlugins = 10_000;
const longestStart = 30_000;

type Named = Pick<AdUnit, "id" | "adUnitId">;

interface ConsentParameters {
  readonly debug_geography?: number;
  readonly test_device_id?: string;
}

interface Phone {
  readonly page: PhoneWindow;
  /** Resolves when the plugins have been added to the window. */
  readonly isReady: Promise<unknown>;
  readonly clock: Clock;
  /** The key of the account with the mediation. */
  readonly sdkKey: string;
  /** See `DevicesUtils`. */
  readonly getPurposeConsents: () => Promise<string>;
}

/**
 * Implements the calls of `PhoneAds` with two third-party plugins. Those support neither keywords nor a second
 * auction, so both settings are ignored.
 */
export class AdsMediation extends WebPlugin {
  private readonly form: ConsentForm;
  private readonly rewarded: FullScreenUnit;
  private readonly interstitial: FullScreenUnit;
  private readonly banner: SharedBanner;
  private readonly hasPlugins: Promise<unknown>;
  /**
   * Stays empty until `initialize` gets an answer in time. Impressions include it.
   */
  private country = "";

  constructor(private readonly phone: Phone) {
    super();
    const { page, clock, isReady } = phone;
    // Looked up at each use, since the window may not have the plugins yet when this constructor
    // runs.
    const plugin = () => this.find("applovin");
    this.rewarded = new FullScreenUnit("rewarded", plugin, this.tell, page, clock);
    this.interstitial = new FullScreenUnit("interstitial", plugin, this.tell, page, clock);
    this.banner = new SharedBanner(plugin, this.tell);
    this.form = new ConsentForm(() => this.find("consent"), page, clock);
    // One wait, begun here and shared by the methods. It also ends after 10 seconds without
    // plugins, and then `find` throws instead of the caller waiting forever.
    this.hasPlugins = Promise.race([isReady, pause(clock, longestWaitForPlugins)]);
    // Works because the three unit fields are named exactly like the values of `AdKind`.
    followPlugin(page, (kind, event, info) => this[kind].follow(event, info));
  }

  async initialize({ debug_mode, user_id }: { debug_mode: boolean; user_id: string }) {
    if (!this.phone.sdkKey) throw new Error("VITE_ADS_SDK_KEY is missing");
    await this.hasPlugins;
    // Has to come before `plugin.initialize`, so that the mediation starts with the player's
    // stored choice.
    await this.passOnConsents();
    const plugin = this.find("applovin");
    plugin.setVerboseLogging(debug_mode);
    if (user_id) plugin.setUserId(user_id);
    const start = new Promise<{ countryCode?: string }>((resolve) => {
      plugin.initialize(this.phone.sdkKey, resolve);
    });
    // The plugin may never call back. After 30 seconds the answer is `false`, and a configuration
    // that arrives later is ignored.
    const configuration = await Promise.race([start, pause(this.phone.clock, longestStart)]);
    this.country = configuration?.countryCode ?? "";
    return { value: configuration !== undefined };
  }

  async isConsentSettled() {
    await this.hasPlugins;
    return { value: await this.form.isSettled() };
  }

  async requestGdpr({ debug_geography, test_device_id }: ConsentParameters) {
    await this.hasPlugins;
    // A region of 0 is still passed on, as only `undefined` is left out. An empty device id is
    // dropped.
    const status = await this.form.request({
      ...(debug_geography !== undefined && { debugGeography: debug_geography }),
      ...(test_device_id && { testDeviceIds: [test_device_id] }),
    });
    const purposes = await this.passOnConsents();
    // Answering the form isn't agreeing: without the first purpose, nothing may even be stored on the phone.
    const hasRefused = status === consentStatus.answered && purposes.startsWith("0");
    // With the status 3 and the purposes "0000000000", this returns 1, as if the form were still
    // to be answered. After a time-out the status is `undefined`, which `PhoneAds` turns into
    // -200.
    return { value: hasRefused ? consentStatus.required : status };
  }

  async resetGdpr() {
    await this.hasPlugins;
    await this.form.reset();
    return { value: true };
  }

  /** The plugins have no notice of their own, so the app shows its own. */
  checkConsentDialogStatus = async () => ({ value: 0 });

  /** The form's answer takes precedence. The phone stores what the player agreed to in it. */
  async afterAcceptPrivacy() {
    await this.hasPlugins;
    // `passOnConsents` returns an empty string only if the phone has stored no purposes. Just then
    // does the app's own notice decide.
    if (!(await this.passOnConsents())) this.find("applovin").setHasUserConsent(true);
    return { value: true };
  }

  async openDebugger() {
    await this.hasPlugins;
    this.find("applovin").showMediationDebugger();
    return { value: true };
  }

  setKeywords = async () => ({});

  /**
   * The ad calls don't wait for the plugins. If the unit finds none, the error becomes a rejected
   * promise, because these functions are async.
   */
  loadRewardedVideoAd = async (ad: Named) => ({ value: this.rewarded.load(ad) });
  showRewardedVideoAd = async () => ({ value: this.rewarded.show() });
  getRewardedAdState = async () => ({ value: this.rewarded.state });
  loadInterstitialAd = async (ad: Named) => ({ value: this.interstitial.load(ad) });
  showInterstitialAd = async () => ({ value: this.interstitial.show() });
  getInterstitialAdState = async () => ({ value: this.interstitial.state });
  loadBannerAd = async (ad: Named) => ({ value: this.banner.load(ad) });
  showBannerAd = async ({ id }: Named) => ({ value: this.banner.show(id) });
  hideBannerAd = async ({ id }: Named) => ({ value: this.banner.hide(id) });
  disposeBannerAd = async ({ id }: Named) => ({ value: this.banner.dispose(id) });

  private find<K extends "applovin" | "consent">(name: K): NonNullable<PhoneWindow[K]> {
    const plugin = this.phone.page[name];
    if (!plugin) throw new Error(`The app was built without the plugin "${name}"`);
    return plugin;
  }

  /** Personalised ads need the purposes 1, 3 and 4. */
  private async passOnConsents(): Promise<string> {
    const purposes = await this.phone.getPurposeConsents();
    // The second purpose may have either value: "1011" matches, "1000001000" doesn't. Without
    // stored purposes the mediation's setting is left alone.
    if (purposes) this.find("applovin").setHasUserConsent(/^1.11/.test(purposes));
    return purposes;
  }

  /**
   * An arrow function, because the units call it detached from this object. As a field it exists
   * before the constructor's body hands it to them.
   */
  private readonly tell: Tell = (kind, event, id, info = {}) => {
    this.notifyListeners(callbackName(kind, event), { id, errorCode: Number(info.errorCode) || 0 });
    if (event !== "onAdDisplayed") return;
    this.notifyListeners("onAdImpression", { payload: this.impression(kind, info) });
  };

  /** The plugin reports the revenue in dollars. */
  private impression(kind: AdKind, { adUnitId, networkName, revenue }: AdInfo): string {
    return JSON.stringify({
      ad_platform: "MAX",
      adunit_id: adUnitId,
      adunit_format: kind,
      currency: "USD",
      country: this.country,
      publisher_revenue: revenue,
      network_name: networkName,
    });
  }
}
