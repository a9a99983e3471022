import { existsSync, readFileSync, writeFileSync } from "node:fs";
import { build, type PlistValue, parse } from "plist";
import { locales } from "../src/texts/locales";
import { type Service, services } from "./services";
import { linkedSite, type PhoneSettings } from "./settings";

const app = "ios/App/App";

/** The store wants to know why plugins read these: they look at what the game itself has stored. */
const privacy = {
  NSPrivacyAccessedAPITypes: [
    {
      NSPrivacyAccessedAPIType: "NSPrivacyAccessedAPICategoryUserDefaults",
      NSPrivacyAccessedAPITypeReasons: ["CA92.1"],
    },
    {
      NSPrivacyAccessedAPIType: "NSPrivacyAccessedAPICategoryFileTimestamp",
      NSPrivacyAccessedAPITypeReasons: ["C617.1"],
    },
  ],
};

export function setProperties(settings: PhoneSettings): void {
  write("Info.plist", infoOf(settings));
  write("App.entitlements", entitlementsOf(settings));
  // Developers add what the app's own services collect.
  if (!existsSync(`${app}/PrivacyInfo.xcprivacy`)) write("PrivacyInfo.xcprivacy", privacy);
}

type Properties = Readonly<Record<string, PlistValue | undefined>>;

/** Those without a value go, and all others stay as they are. */
function write(file: string, properties: Properties): void {
  const path = `${app}/${file}`;
  const before = existsSync(path) ? (parse(readFileSync(path, "utf8")) as Record<string, PlistValue>) : {};
  const after = Object.entries<PlistValue | undefined>({ ...before, ...properties });
  const given = after.filter((entry): entry is [string, PlistValue] => entry[1] !== undefined);
  writeFileSync(path, `${build(Object.fromEntries(given))}\n`);
}

function infoOf(settings: PhoneSettings): Properties {
  const portrait = ["UIInterfaceOrientationPortrait"];
  const ofServices = Object.values<Service>(services).flatMap((service) =>
    Object.entries(service.properties?.(settings) ?? {}).map(([name, value]) => [
      name,
      service.isOn(settings) ? value : undefined,
    ]),
  );
  return {
    CFBundleDisplayName: settings.name,
    // iOS tells the page of the player's language only if the app says that it speaks it.
    CFBundleLocalizations: locales.map((locale) => locale.replace("_", "-")),
    // Secure connections and the phone's own safe need no permission to be exported.
    ITSAppUsesNonExemptEncryption: false,
    UIRequiresFullScreen: true,
    UIStatusBarHidden: true,
    UISupportedInterfaceOrientations: portrait,
    "UISupportedInterfaceOrientations~ipad": portrait,
    ...Object.fromEntries(ofServices),
  };
}

function entitlementsOf(settings: PhoneSettings): Properties {
  const site = linkedSite(settings);
  return {
    "com.apple.developer.associated-domains": site ? [`applinks:${site}`] : undefined,
    // Xcode puts the store's own word in its place.
    "aps-environment": settings.accountFile ? "development" : undefined,
  };
}
