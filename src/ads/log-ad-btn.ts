import { Injector } from "../base/injector";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { adItemName } from "./ad-item-name";
import { AdsStore } from "./ads-store";

type Parameters = Readonly<Record<string, number>>;

/** Reports that a button offering a reward for a video appeared or was tapped. `scene` is the video's placement. */
export const reportAdBtn = (
  analytics: Pick<AnalyticsUtil, "logEventEx">,
  event: "imp" | "clk",
  scene: string,
  parameters?: Parameters,
): void =>
  analytics.logEventEx(`rads_btn_${event}`, {
    itemCategory: scene,
    itemName: adItemName("rewarded"),
    parameters,
  });

/** The same for views. Does nothing without ads, as the buttons then offer no video. */
export function logAdBtn(event: "imp" | "clk", scene: string, parameters?: Parameters): void {
  if (Injector.provide(AdsStore).hasAds)
    reportAdBtn(Injector.provide(AnalyticsUtil), event, scene, parameters);
}

/** Reports at the end of a game whether a video for a revive was loaded. */
export const logAdAtGameOver = (): void =>
  Injector.provide(AnalyticsUtil).logEventEx("rad_isloaded_g_over", {
    itemCategory: "endless",
    parameters: { loaded: String(Injector.provide(AdsStore).isRewardVideoOnlyLoaded) },
  });
