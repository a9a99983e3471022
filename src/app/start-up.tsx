import { App as PhoneApp } from "@capacitor/app";
import { when } from "mobx";
import { createRoot } from "react-dom/client";
import { AdsStore } from "../ads/ads-store";
import { systemClock } from "../base/clock";
import { turn } from "../base/frames";
import { Injector } from "../base/injector";
import { untilCalm } from "../base/until-calm";
import { withTimeout } from "../base/with-timeout";
import { SettingStore } from "../config/setting-store";
import { PlatformLinks } from "../device/cloud/dynamic-links";
import { prepareToVibrate } from "../device/haptics";
import { SoundUtil } from "../feedback/sound-util";
import { playFirst } from "../home/first-play";
import { ToastView } from "../kit/toast";
import { NavigatorView } from "../navigation/navigator-view";
import { routePaths } from "../navigation/route-paths";
import { RouteStore } from "../navigation/route-store";
import { RouteUtils } from "../navigation/route-utils";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { Log } from "../reporting/log";
import { LoggerFile } from "../reporting/logger-file";
import { ThemeStore } from "../skins/theme-store";
import { preferenceKeys } from "../storage/preference-keys";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { followDeviceLanguage } from "../texts/language";
import { applySkin } from "./apply-skin";
import { followBackButtons } from "./back-buttons";
import { followLifecycle, handleMissingCode, keepOffline, showFirstPage } from "./background-work";
import { cloud } from "./cloud";
import { configureInjection } from "./container";
import { fetchAhead } from "./fetch-ahead";
import { makeRoomForKeyboard } from "./keyboard-room";
import { Surroundings } from "./surroundings";
import "./app.css";

/** Shows the first page, then starts everything else. A step that fails doesn't stop the others. */
export async function startUp(element: HTMLElement): Promise<void> {
  const startedAt = systemClock.now();
  const loggerFile = Injector.singleton(
    LoggerFile,
    new LoggerFile(systemClock, async () => (await import("../reporting/get-log-folder")).getLogFolder()),
  );
  const crashlytics = new CrashlyticsUtils(cloud.crashReporter, loggerFile);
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
  Injector.provide(AnalyticsUtil).logEvent("home");
  // The page's own address is handled like any other link.
  const links = new PlatformLinks(PhoneApp, window.location.href);
  void step("links", () => links.listen((link) => void routeUtils.dispatchUri(link)));
  let isFirstPlay = false;
  await Promise.all([
    step("texts", () => followDeviceLanguage(window, crashlytics.recordError)),
    step("skin", () => Injector.provide(ThemeStore).init()),
    step("first play", async () => {
      isFirstPlay = !(await Injector.provide(SharedPreferenceHelper).read(preferenceKeys.notFirstPlay));
      const beginsWithGuide = isFirstPlay && routes.stack.length === 1;
      void step("page", () =>
        routeUtils.preload(beginsWithGuide ? routePaths.guide.base : window.location.pathname),
      );
    }),
  ]);
  // If a link has opened a page, the first play begins when the player comes home.
  const hasPlayed =
    isFirstPlay &&
    new Promise<void>((resolve) => {
      when(
        () => routes.stack.length === 1,
        () => resolve(step("first play", leadThroughFirstPlay)),
      );
    });

  followBackButtons(routes);
  applySkin(document.documentElement, Injector.provide(ThemeStore));
  makeRoomForKeyboard(element, systemClock);
  handleMissingCode(window, routes);
  createRoot(element).render(
    <>
      <Surroundings />
      <NavigatorView routes={routes} />
      <ToastView />
    </>,
  );

  void step("consent", async () => {
    const preferences = Injector.provide(SharedPreferenceHelper);
    // Players who haven't answered yet are asked at home.
    if (await preferences.read(preferenceKeys.acceptPrivacy))
      cloud.allow(!(await preferences.read(preferenceKeys.refusedReports)));
  });
  void step("attribution", () => Injector.provide(AnalyticsUtil).initAdjust());
  void step("log", () => Log.init(Injector.provide(SettingStore)));
  void step("lifecycle", () => followLifecycle(cloud));
  await step("first page", () => showFirstPage(element, routes));
  void step("welcome", async () => {
    await hasPlayed;
    void Injector.provide(AdsStore).init();
    await (await import("./welcome")).welcome();
  });
  // Browsers block while they open the sound output, which players notice least right after the page has appeared.
  await turn();
  void step("sounds", () => Injector.provide(SoundUtil).loadAll());
  void step("vibration", prepareToVibrate);
  // The rest must not compete with the first page for the network, nor delay the player's first moves.
  await untilCalm(systemClock);
  void step("ahead", fetchAhead).then(() => {
    void step("offline", () => keepOffline(startedAt));
    void step("jigsaw", async () => (await import("../jigsaw/fetch-current-pack")).fetchCurrentPack());
  });
  void step("leaderboards", async () => (await import("../ranking/leaderboards")).leaderboards());
}

const leadThroughFirstPlay = () =>
  playFirst({
    pages: Injector.provide(RouteUtils),
    ads: Injector.provide(AdsStore),
    clock: systemClock,
    async chooseGame() {
      const code = await withTimeout(
        Promise.all([import("../home/guide-game-mode-dialog"), import("./home-parts")]),
      );
      // The player may have opened a game in the meantime.
      const isAtHome = Injector.provide(RouteStore).stack.length === 1;
      if (!code || !isAtHome) return undefined;
      const [{ chooseFirstGame }, { homeParts }] = code;
      return chooseFirstGame(homeParts.firstGames);
    },
  });
