import { existsSync, readFileSync, writeFileSync } from "node:fs";
import { build, type PlistValue, parse } from "plist";
import { locales } from "../src/texts/locales";
import { type Service, services } from "./services";
import { linkedSite, type PhoneSettings } from "./settings";

const app = "ios/App/App";

/** The store requires a reason for these APIs: plugins use them to read the game's own data. */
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
  // Don't overwrite it: developers add what their services collect.
  if (!existsSync(`${app}/PrivacyInfo.xcprivacy`)) write("PrivacyInfo.xcprivacy", privacy);
}

type Properties = Readonly<Record<string, PlistValue | undefined>>;

/** Removes properties without a value, and keeps all others in the file. */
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
    // iOS passes the player's language to the page only if the app declares it.
    CFBundleLocalizations: locales.map((locale) => locale.replace("_", "-")),
    // HTTPS and the phone's secure storage are exempt from export regulations.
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
    // Xcode replaces it with "production" for the store.
    "aps-environment": settings.accountFile ? "development" : undefined,
  };
}
