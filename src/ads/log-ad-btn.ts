import { Injector } from "../base/injector";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { adItemName } from "./ad-item-name";

/** A button that offers something for a video came into view, or was tapped. `scene` is the video's placement. */
export const logAdBtn = (event: "imp" | "clk", scene: string): void =>
  Injector.provide(AnalyticsUtil).logEventEx(`rads_btn_${event}`, {
    itemCategory: scene,
    itemName: adItemName("rewarded"),
  });
