import { App as PhoneApp } from "@capacitor/app";
import { createRoot } from "react-dom/client";
import { AdsStore } from "../ads/ads-store";
import { Injector } from "../base/injector";
import { SettingStore } from "../config/setting-store";
import type { CloudServices } from "../device/cloud/cloud-services";
import { PlatformLinks } from "../device/cloud/dynamic-links";
import { NavigatorChannel } from "../device/navigator-channel";
import { SoundUtil } from "../feedback/sound-util";
import { ToastView } from "../kit/toast";
import { NavigatorView } from "../navigation/navigator-view";
import { RouteStore } from "../navigation/route-store";
import { RouteUtils } from "../navigation/route-utils";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { Log } from "../reporting/log";
import { ThemeStore } from "../skins/theme-store";
import { followDeviceLanguage } from "../texts/language";
import { followBackButtons } from "./back-buttons";
import { firstPageHasLoaded, followLifecycle, keepOffline } from "./background-work";
import { configureInjection } from "./container";
import "./app.css";

/** This build has no accounts with outside services: what would go there stays in the log. */
const cloud: CloudServices = {};

/** From nothing to the first page, and then the work behind it. A step that fails doesn't stop the others. */
export async function startUp(element: HTMLElement): Promise<void> {
  const crashlytics = new CrashlyticsUtils(cloud.crashReporter);
  crashlytics.watch(window);
  const step = async (name: string, run: () => unknown) => {
    try {
      await run();
    } catch (error) {
      crashlytics.recordError(error, `start-up: ${name}`);
    }
  };

  configureInjection(cloud, crashlytics);
  const routes = Injector.provide(RouteStore);
  const routeUtils = Injector.provide(RouteUtils);
  void routeUtils.push("/");
  // The address of the page is a link like any other.
  for (const source of [new PlatformLinks(PhoneApp, window.location.href), new NavigatorChannel()]) {
    void step("links", () => source.listen((link) => void routeUtils.dispatchUri(link)));
  }
  await Promise.all([
    step("texts", () => followDeviceLanguage(window, crashlytics.recordError)),
    step("skin", () => Injector.provide(ThemeStore).init()),
  ]);

  // What the app opens with is there at once.
  for (const entry of routes.stack) entry.settle();
  followBackButtons(routes);
  createRoot(element).render(
    <>
      <NavigatorView routes={routes} />
      <ToastView />
    </>,
  );

  void step("attribution", () => Injector.provide(AnalyticsUtil).initAdjust());
  void step("log", () => Log.init(Injector.provide(SettingStore)));
  void step("lifecycle", () => followLifecycle(cloud));
  await step("first page", firstPageHasLoaded);
  void step("sounds", () => Injector.provide(SoundUtil).loadAll());
  void step("ads", () => Injector.provide(AdsStore).init());
  void step("offline", keepOffline);
}
