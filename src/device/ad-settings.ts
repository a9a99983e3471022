import { Capacitor } from "@capacitor/core";

const platform = Capacitor.getPlatform().toUpperCase();

const setting = (name: string): string => import.meta.env[`VITE_ADS_${platform}_${name}`] ?? "";

const unit = (format: string) => ({
  adUnitId: setting(format),
  adAmazonSlotId: setting(`${format}_SLOT`),
});

/**
 * The app's ids with the phones' ads service: `VITE_ADS_ANDROID_REWARDED` and so on, the same with `IOS`. A format's
 * `…_SLOT` is its name in the additional auction.
 */
export const adSettings = {
  /** The account with the mediation, shared by Android and iOS: `VITE_ADS_SDK_KEY`. */
  sdkKey: import.meta.env.VITE_ADS_SDK_KEY ?? "",
  rewarded: unit("REWARDED"),
  interstitial: unit("INTERSTITIAL"),
  banner: unit("BANNER"),
  amazonAppId: setting("AMAZON_APP"),
  storePage: setting("STORE_PAGE"),
};
