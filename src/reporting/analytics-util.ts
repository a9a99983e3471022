import type { CloudServices, EventParameters } from "../device/cloud/cloud-services";
import { Log } from "./log";

/** An event's data. Members that are `undefined` are left out. */
type Parameters = Readonly<Record<string, string | number | boolean | undefined>>;

interface EventDetails {
  readonly itemCategory?: string;
  readonly itemName?: string;
  readonly value?: number | boolean;
  readonly parameters?: Parameters;
}

interface LevelResult {
  /** In milliseconds. */
  readonly duration: number;
  readonly result: string;
  readonly score: number;
  readonly step: number;
  readonly success: boolean;
  readonly parameters?: Parameters;
}

/** The attribution service's tokens for this app and for the events that it counts. */
interface AttributionTokens {
  readonly app: string;
  readonly events: Readonly<Record<string, string>>;
}

const tag = "Analytics";

/** Reports what happens in the app to the outside services. Every event goes through here, and into the log. */
export class AnalyticsUtil {
  private appInstanceId = "";

  constructor(
    private readonly cloud: CloudServices,
    private readonly attributionTokens: AttributionTokens = { app: "", events: {} },
    private readonly socialAppId = "",
  ) {}

  logEvent(name: string, parameters: Parameters = {}): void {
    const given = this.record(name, parameters);
    this.cloud.analytics?.logEvent(name, given);
    this.cloud.social?.logEvent(name, given);
    const token = this.attributionTokens.events[name];
    if (token) this.cloud.attribution?.trackEvent(token);
  }

  logEventEx(name: string, { itemCategory, itemName, value, parameters }: EventDetails = {}): void {
    const named = present({ item_category: itemCategory, item_name: itemName, value });
    this.logEvent(name, { ...parameters, ...named });
  }

  logUserAction(itemName: string, itemCategory?: string): void {
    this.logEvent("user_action", { item_name: itemName, item_category: itemCategory });
  }

  logLevelStart(
    category: string,
    level: number,
    { replay = false, parameters }: { replay?: boolean; parameters?: Parameters } = {},
  ): void {
    this.logEvent("level_start", { ...levelNames(category, level), replay: String(replay), ...parameters });
  }

  logLevelEnd(category: string, level: number, { success, parameters, ...rest }: LevelResult): void {
    const end = { ...levelNames(category, level), success: String(success), ...rest };
    this.logEvent("level_end", { ...end, ...parameters });
  }

  logEarnVirtualCurrency(itemCategory: string, value: number, currency: string): void {
    this.logEvent("earn_virtual_currency", {
      virtual_currency_name: currency,
      item_category: itemCategory,
      value,
    });
  }

  /** Coins spent on a prop. */
  logSpendCredits(itemName: string, value: number): void {
    this.logEvent("spend_virtual_currency", {
      item_name: itemName,
      item_category: "prop",
      virtual_currency_name: "coin",
      value,
      scene: "",
    });
    const content = { fb_content: "", fb_content_id: itemName, fb_content_type: "prop" };
    this.logSocialEvent("fb_mobile_spent_credits", content, value);
  }

  logPageView(): void {
    this.logEvent("block_page_view", { item_name: "game_mode_guide_dialog" });
  }

  logBeginTutorial(): void {
    this.logEvent("tutorial_begin", { item_name: "" });
  }

  logCompleteTutorial(): void {
    this.logEvent("tutorial_complete", { item_name: "" });
    const content = { fb_content: "", fb_content_id: "", fb_success: 1 };
    this.logSocialEvent("fb_mobile_tutorial_completion", content);
  }

  logCloseTutorial(): void {
    this.logEvent("tutorial_close");
  }

  logScreen(screenName: string): void {
    if (!screenName) return;
    Log.v(`logScreen screenName:${screenName}`, tag);
    this.cloud.analytics?.setCurrentScreen(screenName);
  }

  setUserId(id: string): void {
    if (id) this.cloud.analytics?.setUserId(id);
  }

  setUserProperty(name: string, value: string): void {
    Log.v(`logEvent setUserProperty ${name} : ${value}`, tag);
    if (value) this.cloud.analytics?.setUserProperty(name, value);
  }

  setBPlay(count: number): void {
    this.setUserProperty("b_play", String(count));
  }

  setBLevel(level: number): void {
    this.setUserProperty("b_level", String(level));
  }

  logAdImpression(name: string, adType: string, itemName: string, itemCategory: string): void {
    this.logEventEx(name, { itemName, itemCategory });
    this.logSocialEvent("AdImpression", { ad_type: adType });
  }

  logAdClick(name: string, adType: string, itemName: string, itemCategory: string): void {
    this.logEventEx(name, { itemName, itemCategory });
    this.logSocialEvent("AdClick", { ad_type: adType });
  }

  /** An ad's revenue, for the analytics service's own ad reports. */
  logAdImpressionARO(
    impression: Record<"ad_format" | "ad_platform" | "ad_source" | "ad_unit_name" | "currency", string> & {
      value: number;
    },
  ): void {
    this.logAnalyticsEvent("ad_impression", impression);
  }

  logTch001(value: number, adPlatform: string, currency: string): void {
    this.logAnalyticsEvent("tch_ad_rev_roas_001", { ad_platform: adPlatform, currency, value });
  }

  logTch020(value: number, adPlatform: string, currency: string): void {
    this.logAnalyticsEvent("tch_ad_rev_roas_020", { ad_platform: adPlatform, currency, value });
  }

  logAdLtv(name: string, value: number): void {
    this.logAnalyticsEvent(name, { currency: "USD", value });
  }

  logFacebookPurchase(amount: number, adPlatform: string, contentId: string, currency: string): void {
    const given = this.record("purchase", {
      fb_content_id: contentId || undefined,
      ad_platform: adPlatform || undefined,
    });
    this.cloud.social?.logPurchase(amount, currency, given);
  }

  logFbAddToWishList(): void {
    this.logBlocksPlaced("fb_mobile_add_to_wishlist", 50);
  }

  logFbAddToCart(): void {
    this.logBlocksPlaced("fb_mobile_add_to_cart", 200);
  }

  logFbContentView(): void {
    this.logBlocksPlaced("fb_mobile_content_view", 400);
  }

  logAchievementUnlocked(): void {
    this.logSocialEvent("fb_mobile_achievement_unlocked", { fb_description: "place_block_80" });
  }

  logFbLevelAchieved(): void {
    this.logSocialEvent("fb_mobile_level_achieved", { fb_level: "first_end" });
  }

  logFbSearch(text: string): void {
    const search = { fb_content_type: "lucky_wheel", fb_search_string: text, fb_success: 1 };
    this.logSocialEvent("fb_mobile_search", search);
  }

  async getAppInstanceId(): Promise<string> {
    this.appInstanceId ||= (await this.cloud.analytics?.getAppInstanceId()) ?? "";
    return this.appInstanceId;
  }

  /** Starts the attribution service. It never gets the device's id, which is the player's login secret. */
  async initAdjust(): Promise<void> {
    const { attribution } = this.cloud;
    if (!attribution || !this.attributionTokens.app) return;
    const session = { user_pseudo_id: await this.getAppInstanceId() };
    attribution.start(this.attributionTokens.app, this.socialAppId, session);
  }

  /** The social network has no event for placed blocks, so they are sent as steps towards a purchase. */
  private logBlocksPlaced(name: string, count: number): void {
    const content = {
      fb_content_type: "place_block",
      fb_currency: "USD",
      fb_content_id: `place_block_${count}`,
    };
    this.logSocialEvent(name, content, 1);
  }

  private logAnalyticsEvent(name: string, parameters: Parameters): void {
    this.cloud.analytics?.logEvent(name, this.record(name, parameters));
  }

  private logSocialEvent(name: string, parameters: Parameters, valueToSum?: number): void {
    this.cloud.social?.logEvent(name, this.record(name, parameters), valueToSum);
  }

  private record(name: string, parameters: Parameters): EventParameters {
    const given = present(parameters);
    Log.v(`logEvent ${name} params: ${JSON.stringify(given)}`, tag);
    return given;
  }
}

const levelNames = (category: string, level: number): EventParameters => ({
  item_category: category,
  level_name: `${category}_${level}`,
  level,
});

const present = (parameters: Parameters): EventParameters => {
  const entries = Object.entries(parameters);
  return Object.fromEntries(
    entries.filter((entry): entry is [string, string | number | boolean] => entry[1] !== undefined),
  );
};
