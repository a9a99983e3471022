/*
 * Makes a browser page behave as if it ran in the Android wrapper. One init script joins a fake
 * native side with the real scripts of the bridge and the plugins, and runs before the page's own
 * code. Calls arrive as JSON in `androidBridge.postMessage` and are answered later from tables of
 * fixed replies. The texts, the consent status and the list of ad calls live in the page, so each
 * load starts them anew.
 */
import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import type { Page } from "playwright-core";

type Answer = (data?: unknown) => void;

declare global {
  interface Window {
    /** The calls of the ads and consent plugins, in order. */
    readonly adCalls: string[];
    readonly Capacitor: { fromNative(answer: object): void; PluginHeaders?: object[] };
    readonly cordova: {
      fireWindowEvent(name: string, info: object): void;
      callbackFromNative(id: string, isSuccess: true, status: 1, parameters: unknown[]): void;
    };
  }
}

/** Runs in the page. A phone in a country that requires the consent form, whose player agrees, and with videos to watch. */
function nativeSide(): void {
  // A group that isn't listed here reads as empty, and what is written to it is dropped.
  const texts: Record<string, Record<string, string>> = {
    CapacitorStorage: { not_first_play: "true" },
    "org.game_preferences": {},
  };
  // Chosen by the last `configure` call and used by all `keys`, `get` and `set` calls after it.
  let group = "CapacitorStorage";
  // Looked up by method name alone, so two plugins with the same method get the same answer.
  const plugins: Record<string, (options: Record<string, string>) => unknown> = {
    configure: (options) => {
      group = options.group ?? "";
    },
    keys: () => ({ keys: Object.keys(texts[group] ?? {}) }),
    get: ({ key = "" }) => ({ value: texts[group]?.[key] ?? null }),
    set: ({ key = "", value = "" }) => Object.assign(texts[group] ?? {}, { [key]: value }),
    internalGetPrefixedKeys: () => ({ keys: [] }),
    getInfo: () => ({ id: "org.game", osVersion: "16" }),
  };

  // Unknown until the form's service has been asked.
  let consent = 0;
  const adCalls: string[] = [];
  const fire = (name: string, adUnitId: unknown) =>
    setTimeout(
      () => window.cordova.fireWindowEvent(name, { adUnitId, networkName: "Net", revenue: 0.01 }),
      50,
    );
  const cordovaPlugins: Record<string, (answer: Answer, parameters: unknown[]) => void> = {
    getConsentStatus: (answer) => answer(consent),
    requestInfoUpdate: (answer) => {
      // Changes just the initial 0: asking again after the form keeps the 3.
      consent ||= 1;
      answer("OK");
    },
    loadForm: (answer) => answer(7),
    showForm: (answer) => {
      // The status and the stored text change before the answer, so code that waits for it sees
      // both.
      consent = 3;
      Object.assign(texts["org.game_preferences"] ?? {}, { IABTCF_PurposeConsents: "1111111111" });
      answer();
    },
    initialize: (answer) => answer({ countryCode: "DE" }),
    loadRewardedAd: (_, [id]) => fire("OnRewardedAdLoadedEvent", id),
    showRewardedAd: (_, [id]) => {
      // The three timers have the same delay and so fire in this order, with the reward before the
      // ad is hidden.
      for (const event of ["Displayed", "ReceivedReward", "Hidden"]) fire(`OnRewardedAd${event}Event`, id);
    },
  };

  // These have no entry in `plugins`, so they are answered with an empty object.
  const methods = ["addListener", "removeListener", "checkPermissions", "requestPermissions", "getLaunchUrl"];
  const header = (name: string) => ({
    name,
    methods: [...methods, ...Object.keys(plugins)].map((method) => ({ name: method, rtype: "promise" })),
  });
  const androidBridge = {
    postMessage(message: string) {
      const { type, callbackId, pluginId, methodName, options, action, actionArgs } = JSON.parse(message);
      const answer: Answer = (data) =>
        type === "cordova"
          ? window.cordova.callbackFromNative(callbackId, true, 1, [data])
          : window.Capacitor.fromNative({ callbackId, pluginId, methodName, success: true, data });
      // The timer lets the calling code finish before its answer arrives, as with a real native
      // side.
      setTimeout(() => {
        if (type !== "cordova") return answer(plugins[methodName]?.(options) ?? {});
        // Objects are left out of the log: `loadRewardedAd` with the id `a` becomes
        // `loadRewardedAd a`. An action without an entry in `cordovaPlugins` is logged too, but
        // gets no answer.
        adCalls.push([action, ...actionArgs.filter((value: unknown) => typeof value !== "object")].join(" "));
        cordovaPlugins[action]?.(answer, actionArgs);
      });
    },
  };
  const PluginHeaders = ["App", "Preferences", "SecureStorage", "LocalNotifications", "Device"].map(header);
  Object.assign(window, { androidBridge, adCalls, Capacitor: { PluginHeaders } });
}

/** Makes the page run as in an Android app, with the scripts of its wrapper and plugins. */
export async function simulateAndroidApp(page: Page): Promise<void> {
  const { resolve } = createRequire(import.meta.url);
  const read = (file: string) => readFileSync(resolve(file), "utf8");
  const plugins = [
    { id: "ads", file: "cordova-plugin-applovin-max/www/applovinmax.js", clobbers: ["applovin"] },
    { id: "consent", file: "cordova-plugin-consent/www/consent.js", clobbers: ["consent"] },
  ];
  // The line break keeps a line comment at the end of `code` from swallowing the closing brace.
  const define = (name: string, code: string) =>
    `cordova.define("${name}", (require, exports, module) => {${code}\n});`;
  // The order matters: the bridge script needs the fake native side, and `cordova.define` must
  // exist before the plugins call it. `nativeSide` is passed as source text, so it can't use
  // anything from this module's scope.
  const scripts = [
    `(${nativeSide})();`,
    read("@capacitor/android/capacitor/src/main/assets/native-bridge.js"),
    read("@capacitor/core/cordova.js"),
    ...plugins.map(({ id, file }) => define(id, read(file))),
    define("cordova/plugin_list", `module.exports = ${JSON.stringify(plugins)};`),
  ];
  await page.addInitScript({ content: scripts.join("\n") });
}
