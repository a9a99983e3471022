/*
 * Runs the phone scripts in a separate clone per test and inspects the project files they leave,
 * without compiling an app. Each test makes its project twice, in opposite directions: Android
 * starts without outside services and gains them, iOS starts with them and loses them. Between the
 * runs, a test edits a project file as a developer would, and the second run has to keep that
 * edit. The order of steps within a test matters, since the later run works on the project of the
 * earlier one.
 */
import { rmSync } from "node:fs";
import { join } from "node:path";
import { DOMParser } from "@xmldom/xmldom";
import { parse } from "plist";
import sharp from "sharp";
import { beforeAll, expect, test } from "vitest";
import { installPackages } from "../scripts/setup.mjs";
import { Clone } from "../tests/support/clone";

const deployment = {
  VITE_SERVER: "https://play.example",
  VITE_SHARE_SITE: "https://share.example",
  VITE_POLICY_SITE: "https://policies.example",
  VITE_ADS: "none",
  // Including the packs would take a while.
  VITE_PACKS: "https://packs.example",
  PHONE_ID: "org.example.blocks",
  PHONE_BUILD: "77",
};

/**
 * Added to `deployment` to switch the outside services on. The consent ids differ by platform, so
 * a mix-up shows: `consent~1` belongs in the Android manifest, `consent~2` in `Info.plist`.
 */
const accounts = {
  VITE_ADS: "mediation",
  VITE_ADS_ANDROID_CONSENT_APP: "consent~1",
  VITE_ADS_IOS_CONSENT_APP: "consent~2",
  VITE_ATTRIBUTION_ANDROID_APP: "token",
  VITE_ATTRIBUTION_IOS_APP: "token",
  VITE_SOCIAL_APP_ID: "1234",
  VITE_SOCIAL_CLIENT_TOKEN: "secret",
};

/** Creates the project with an empty page instead of the game, which would take long to build. */
const makeProject = (platform: string) => `
  import { importTypescript } from "./scripts/import-typescript.mjs";
  const { makeProject } = await importTypescript("phone/make-project.ts");
  await makeProject("${platform}", "page");
`;

/**
 * Also writes the page that `makeProject` hands over as the game, so a run through it needs this
 * first, even if the accounts are deleted later.
 */
function addAccounts(clone: Clone): void {
  clone.write("page/index.html", "<html><head></head></html>");
  clone.write("accounts/google-services.json", "{}");
  clone.write("accounts/GoogleService-Info.plist", "<plist/>");
}

/** The files of a project that mention an outside service. */
function tracesOfServices(clone: Clone, platform: string): string[] {
  const isText = /\.(gradle|xml|json|java|pro|swift|plist|pbxproj|podspec)$|Podfile$/;
  const traces =
    /com\.(google\.firebase|facebook|adjust|applovin)|Firebase|FBSDK|AppLovin|Tracking|UMP_VERSION/;
  // `public/` holds the copied game, whose own code may mention services. The paths are relative
  // to the platform's folder, so they are joined with it again for reading.
  return clone
    .filesIn(platform)
    .filter((file) => isText.test(file) && !file.includes("public/"))
    .filter((file) => traces.test(clone.read(join(platform, file))));
}

/** The attributes of all elements of a kind. */
function elementsOf(xml: string, tag: string): Record<string, string>[] {
  const document = new DOMParser().parseFromString(xml, "text/xml");
  // Dropping the prefix turns `android:name` into `name`. Other prefixes stay, so `tools:node` can
  // still be told apart.
  return Array.from(document.getElementsByTagName(tag), ({ attributes }) =>
    Object.fromEntries(Array.from(attributes, ({ name, value }) => [name.replace("android:", ""), value])),
  );
}

async function sizeOf(picture: string): Promise<string> {
  const { width, height, hasAlpha } = await sharp(picture).metadata();
  return `${width}×${height}${hasAlpha ? ", transparent" : ""}`;
}

/** Long enough for a busy machine. */
const timeout = 300_000;

beforeAll(() => installPackages("phone"), timeout);

test.concurrent(
  "the Android project gets services with their settings, and keeps manual changes",
  async (context) => {
    const clone = new Clone(context);
    const app = "android/app";
    const main = `${app}/src/main`;
    const elements = (tag: string) => elementsOf(clone.read(`${main}/AndroidManifest.xml`), tag);

    // This run builds the real game, because the checks below look at its files. It has no
    // accounts, so no trace of a service may appear.
    await clone.run(deployment, "scripts/phone.mjs", "android");
    expect(tracesOfServices(clone, "android")).toEqual([]);
    const game = clone.filesIn(`${main}/assets/public`);
    expect(game).toContain("index.html");
    // Compressed copies and the service worker serve downloads, but an app has its files already.
    // Source maps are expected outside the project instead.
    expect(game.filter((file) => /\.(br|gz|map)$|service-worker/.test(file))).toEqual([]);
    expect(clone.filesIn("maps")).toContainEqual(expect.stringMatching(/^index/));
    // Entries with `tools:node` are instructions for merging manifests, such as removing a
    // permission that a library asks for, so they don't count as requests.
    const permissions = elements("uses-permission").filter((permission) => !permission["tools:node"]);
    expect(permissions).toEqual([{ name: "android.permission.INTERNET" }]);
    expect(elements("activity")).toMatchObject([{ name: ".MainActivity", screenOrientation: "portrait" }]);
    expect(elements("application")).toMatchObject([{ appCategory: "game" }]);
    // Web views that are too old show another page.
    const wrapper = JSON.parse(clone.read(`${main}/assets/capacitor.config.json`));
    // The version is written in two places, `oldestWebView` and the Vite configuration, and this
    // fails when they drift apart: 110 needs `chrome110` there.
    expect(clone.read("vite.config.ts")).toContain(`"chrome${wrapper.android.minWebViewVersion}"`);
    expect(game).toContain(wrapper.server.errorPath);

    const gradle = `${app}/build.gradle`;
    // Acts as a developer's edit. `$&` puts the matched `buildTypes {` back after the inserted
    // line.
    clone.write(gradle, clone.read(gradle).replace("buildTypes {", "signingConfigs { ours {} }\n$&"));
    addAccounts(clone);
    await clone.run({ ...deployment, ...accounts }, "--input-type=module", "--eval", makeProject("android"));
    for (const line of ["signingConfigs { ours {} }", 'applicationId "org.example.blocks"', "versionCode 77"])
      expect(clone.read(gradle)).toContain(line);
    expect(clone.filesIn(app)).toContain("google-services.json");
    expect(clone.read(`${app}/capacitor.build.gradle`)).toMatch(
      /firebase-analytics.*firebase-crashlytics.*firebase-messaging.*facebook.*applovin.*adjust/s,
    );
    // Services send nothing before the game allows it.
    const metadata = Object.fromEntries(elements("meta-data").map(({ name, value }) => [name, value]));
    expect(metadata).toMatchObject({
      firebase_analytics_collection_enabled: "false",
      firebase_crashlytics_collection_enabled: "false",
      firebase_messaging_auto_init_enabled: "false",
      "com.facebook.sdk.ApplicationId": "fb1234",
      "com.facebook.sdk.AutoInitEnabled": "false",
      "com.facebook.sdk.AutoLogAppEventsEnabled": "false",
      "com.google.android.gms.ads.APPLICATION_ID": "consent~1",
    });
    // Earlier versions of the consent form read the advertising id first.
    expect(clone.read("android/variables.gradle")).toContain("UMP_VERSION = '4.0.0'");
    expect(clone.read("android/capacitor-cordova-android-plugins/build.gradle")).toContain(
      '"com.google.android.ump:user-messaging-platform:$UMP_VERSION"',
    );
    const code = `${main}/java/org/example/blocks`;
    // The order counts: the intent's data is cleared before `super.onCreate` runs, and the wait
    // for consent starts after it.
    expect(clone.read(`${code}/MainActivity.java`)).toMatch(
      /getIntent\(\)\.setData\(null\);.*super\.onCreate\(savedInstanceState\);.*SocialEvents\.awaitConsent\(this\);/s,
    );
    // Shows that `copyCode` has filled in the package and the names of the preferences that hold
    // the player's answers.
    expect(clone.read(`${code}/SocialEvents.java`)).toMatch(
      /^package org\.example\.blocks;.*"pref_accepted_privacy".*"pref_refused_reports"/s,
    );
    expect(elements("data")).toEqual([{ scheme: "https", host: "share.example" }]);
    const pictures = clone.at(`${main}/res/drawable-xxxhdpi`);
    // Both have four pixels per dp: 108 × 4 is 432 for the icon, and 288 × 4 is 1152 for the
    // splash screen, margins included.
    expect(await sizeOf(`${pictures}/icon_emblem.png`)).toBe("432×432, transparent");
    expect(await sizeOf(`${pictures}/splash.png`)).toBe("1152×1152, transparent");
  },
  timeout,
);

test.concurrent(
  "the iOS project loses services with their settings, and keeps manual changes",
  async (context) => {
    const clone = new Clone(context);
    const app = "ios/App/App";
    const xcode = "ios/App/App.xcodeproj/project.pbxproj";
    const properties = (file: string) => parse(clone.read(`${app}/${file}`));

    addAccounts(clone);
    await clone.run({ ...deployment, ...accounts }, "--input-type=module", "--eval", makeProject("ios"));
    // The languages have a hyphen where the game's locale names have an underscore, as in `pt-BR`.
    // `toMatchObject` lets the template's other properties pass.
    expect(properties("Info.plist")).toMatchObject({
      FIREBASE_ANALYTICS_COLLECTION_ENABLED: false,
      FirebaseCrashlyticsCollectionEnabled: false,
      FirebaseMessagingAutoInitEnabled: false,
      FacebookAppID: "1234",
      FacebookAutoLogAppEventsEnabled: false,
      GADApplicationIdentifier: "consent~2",
      ITSAppUsesNonExemptEncryption: false,
      NSUserTrackingUsageDescription: expect.any(String),
      UISupportedInterfaceOrientations: ["UIInterfaceOrientationPortrait"],
      CFBundleLocalizations: expect.arrayContaining(["en", "pt-BR"]),
    });
    expect(properties("App.entitlements")).toEqual({
      "com.apple.developer.associated-domains": ["applinks:share.example"],
      "aps-environment": "development",
    });
    expect(clone.read("ios/App/Podfile")).toMatch(
      /CordovaPlugins.*FirebaseMessaging.*FacebookAnalytics.*Tracking/s,
    );
    expect(clone.read(xcode)).toMatch(/PRODUCT_BUNDLE_IDENTIFIER = org.example.blocks;/);
    expect(clone.read(xcode)).toContain("PushMessages.swift in Sources");
    expect(clone.read(xcode)).toContain("IPHONEOS_DEPLOYMENT_TARGET = 16.0;");
    expect(clone.read(`${app}/App.swift`)).toMatch(
      /CapacitorView\(\)[^}]*\.statusBarHidden\(\)\s*\.persistentSystemOverlays\(\.hidden\)/,
    );
    expect(clone.read("ios/capacitor-cordova-ios-plugins/CordovaPluginsStatic.podspec")).toContain(
      "s.dependency 'GoogleUserMessagingPlatform', '~> 2.7'",
    );
    // The missing `, transparent` matters here: the icon must have lost its alpha channel.
    expect(await sizeOf(clone.at(`${app}/Assets.xcassets/AppIcon.appiconset/icon.png`))).toBe("1024×1024");

    clone.write(
      xcode,
      clone.read(xcode).replace("CODE_SIGN_STYLE = Automatic;", "CODE_SIGN_STYLE = Manual;"),
    );
    // Without the account files and the variables in `accounts`, the second run finds the services
    // switched off.
    rmSync(clone.at("accounts"), { recursive: true });
    await clone.run(deployment, "--input-type=module", "--eval", makeProject("ios"));
    // An update has to take out what the first run added: properties, pods, copied code and
    // entries in the Xcode project.
    expect(tracesOfServices(clone, "ios")).toEqual([]);
    expect(clone.read(xcode)).not.toContain("PushMessages");
    expect(clone.read(xcode)).toContain("CODE_SIGN_STYLE = Manual;");
  },
  timeout,
);
