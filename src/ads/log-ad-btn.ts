import { Injector } from "../base/injector";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { adItemName } from "./ad-item-name";
import { AdsStore } from "./ads-store";

type Parameters = Readonly<Record<string, number>>;

/** A button that offers something for a video came into view, or was tapped. `scene` is the video's placement. */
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

/** The same for views, whose buttons offer no video where there are none. */
export function logAdBtn(event: "imp" | "clk", scene: string, parameters?: Parameters): void {
  if (Injector.provide(AdsStore).hasAds)
    reportAdBtn(Injector.provide(AnalyticsUtil), event, scene, parameters);
}

/** A game is over: tells whether a video was ready that could let it go on. */
export const logAdAtGameOver = (): void =>
  Injector.provide(AnalyticsUtil).logEventEx("rad_isloaded_g_over", {
    itemCategory: "endless",
    parameters: { loaded: String(Injector.provide(AdsStore).isRewardVideoOnlyLoaded) },
  });
