import { copyFileSync, existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { build, type PlistValue, parse } from "plist";
import { preferenceKeys } from "../src/storage/preference-keys";
import { locales } from "../src/texts/locales";
import { edit, replaced, writeOwnPart } from "./edit";
import { firstPaint, iosPictures } from "./pictures";
import { type Service, seesPlayers, services, servicesOf } from "./services";
import { linkedSite, type PhoneSettings } from "./settings";
import { XcodeProject } from "./xcode-project";

export const place = "ios/, for Xcode: open App/App.xcworkspace";

const app = "ios/App/App";
const pictures = `${app}/Assets.xcassets`;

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

/** Takes the template's pictures out of a new project. */
export function clearTemplate(): void {
  for (const set of ["AppIcon.appiconset", "Splash.imageset"])
    for (const file of readdirSync(`${pictures}/${set}`)) rmSync(`${pictures}/${set}/${file}`);
}

export async function setUp(settings: PhoneSettings): Promise<void> {
  const present = servicesOf(settings);
  setProperties("Info.plist", infoOf(settings));
  setProperties("App.entitlements", entitlementsOf(settings));
  // Developers add what the app's own services collect.
  if (!existsSync(`${app}/PrivacyInfo.xcprivacy`)) setProperties("PrivacyInfo.xcprivacy", privacy);
  setStartPicture(settings);
  setCode(settings, present);
  await drawPictures();

  const project = new XcodeProject();
  project.set("PRODUCT_BUNDLE_IDENTIFIER", settings.id);
  project.set("MARKETING_VERSION", settings.version);
  project.set("CURRENT_PROJECT_VERSION", `${settings.build}`);
  project.set("CODE_SIGN_ENTITLEMENTS", "App/App.entitlements");
  project.include("PrivacyInfo.xcprivacy", true);
  const hasCloud = settings.accountFile !== undefined;
  project.include("GoogleService-Info.plist", hasCloud);
  project.include("PushMessages.swift", hasCloud);
  project.include("SocialEvents.swift", present.includes(services.social));
  project.runLast(
    "Send what crash reports are read with",
    '"$PODS_ROOT/FirebaseCrashlytics/run"',
    [
      "$(DWARF_DSYM_FOLDER_PATH)/$(DWARF_DSYM_FILE_NAME)/Contents/Resources/DWARF/$(TARGET_NAME)",
      "$(SRCROOT)/$(BUILT_PRODUCTS_DIR)/$(INFOPLIST_PATH)",
    ],
    hasCloud,
  );
  project.save();
}

type Properties = Readonly<Record<string, PlistValue | undefined>>;

/** Those without a value go, and all others stay as they are. */
function setProperties(file: string, properties: Properties): void {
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

/** The launch screen is the page's first picture, at the same place. */
function setStartPicture({ background }: PhoneSettings): void {
  const [red, green, blue] = [1, 3, 5].map((at) => Number.parseInt(background.slice(at, at + 2), 16) / 255);
  const { size } = firstPaint();
  const color = `red="${red}" green="${green}" blue="${blue}" alpha="1" colorSpace="custom" customColorSpace="sRGB"`;
  edit(`${app}/Base.lproj/LaunchScreen.storyboard`, (text) =>
    replaced(
      text,
      [/contentMode="\w+"/, 'contentMode="center"'],
      [/<color key="backgroundColor" .*\/>/, `<color key="backgroundColor" ${color}/>`],
      [/<image name="Splash" .*\/>/, `<image name="Splash" width="${size}" height="${size}"/>`],
    ),
  );
}

function setCode(settings: PhoneSettings, present: readonly Service[]): void {
  const { accountFile } = settings;
  const [answered, refused] = [preferenceKeys.acceptPrivacy.name, preferenceKeys.refusedReports.name];
  const copyCode = (name: string, isThere: boolean) => {
    const code = readFileSync(`phone/native/${name}`, "utf8");
    if (isThere)
      writeFileSync(`${app}/${name}`, code.replace("ANSWERED", answered).replace("REFUSED", refused));
    else rmSync(`${app}/${name}`, { force: true });
  };
  copyCode("PushMessages.swift", accountFile !== undefined);
  const hasSocial = present.includes(services.social);
  copyCode("SocialEvents.swift", hasSocial);
  writeOwnPart(
    `${app}/AppDelegate.swift`,
    "social events",
    "[UIApplication.LaunchOptionsKey: Any]?) -> Bool {",
    hasSocial ? "        awaitConsentToSocialEvents()" : "",
  );

  const accounts = `${app}/GoogleService-Info.plist`;
  if (accountFile) copyFileSync(accountFile, accounts);
  else rmSync(accounts, { force: true });
  // The plugin leaves it to the app whether analytics may read the phone's id for advertisers.
  const analytics = `  pod 'CapacitorFirebaseAnalytics/${seesPlayers(settings) ? "Analytics" : "AnalyticsWithoutAdIdSupport"}', :path => '../../node_modules/@capacitor-firebase/analytics'`;
  writeOwnPart("ios/App/Podfile", "analytics", "# Add your Pods here", accountFile ? analytics : "");
}

async function drawPictures(): Promise<void> {
  for (const [file, draw] of Object.entries(iosPictures)) writeFileSync(`${pictures}/${file}`, await draw());
}
