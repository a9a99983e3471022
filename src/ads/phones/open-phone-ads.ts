/*
 * Joins the two halves of the phones' ads service: one `AdsMediation` object, registered with
 * Capacitor as the implementation for both Android and iOS, answers the calls that the returned
 * `PhoneAds` makes through the registered plugin.
 */
import { registerPlugin } from "@capacitor/core";
import type { Clock } from "../../base/clock";
import { adSettings } from "../../device/ad-settings";
import { cordovaPlugins } from "../../device/cordova-plugins";
import { DevicesUtils } from "../../device/devices-utils";
import type { AdsBridge } from "../ads-bridge";
import { AdsMediation } from "./ads-mediation";
import { type AdsPlugin, PhoneAds } from "./phone-ads";

export function openPhoneAds(clock: Clock): AdsBridge {
  const mediation = new AdsMediation({
    page: window,
    isReady: cordovaPlugins(),
    clock,
    sdkKey: adSettings.sdkKey,
    getPurposeConsents: DevicesUtils.getPurposeConsents,
  });
  return new PhoneAds(registerPlugin<AdsPlugin>("AdsMediation", { android: mediation, ios: mediation }));
}
