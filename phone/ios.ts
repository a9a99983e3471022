/*
 * Brings the iOS project in line with the settings: property lists, launch screen, native code,
 * pictures and finally the Xcode project. The caller clears the template once, right after the
 * project is created, and runs the setup then and on later updates, before Capacitor syncs. The
 * steps therefore have to work on their own earlier output, and a service that is switched off has
 * its files and lines taken out again.
 */
import { copyFileSync, readdirSync, rmSync, writeFileSync } from "node:fs";
import { edit, replaced, writeOwnPart } from "./edit";
import { setProperties } from "./ios-properties";
import { copyCode } from "./native-code";
import { firstPaint, iosPictures } from "./pictures";
import { type Service, services, servicesOf, tracksPlayers } from "./services";
import type { PhoneSettings } from "./settings";
import { XcodeProject } from "./xcode-project";

export const place = "ios/, for Xcode: open App/App.xcworkspace";

const app = "ios/App/App";
const pictures = `${app}/Assets.xcassets`;

/** Removes the template's pictures from a new project. */
export function clearTemplate(): void {
  // The sets' own lists of contents go as well, but the folders stay: `drawPictures` writes new
  // files into them and doesn't create folders.
  for (const set of ["AppIcon.appiconset", "Splash.imageset"])
    for (const file of readdirSync(`${pictures}/${set}`)) rmSync(`${pictures}/${set}/${file}`);
}

export async function setUp(settings: PhoneSettings): Promise<void> {
  const present = servicesOf(settings);
  setProperties(settings);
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

/** The launch screen shows the page's start picture at the same place. */
function setStartPicture({ background }: PhoneSettings): void {
  // Turns two hex digits per channel into the storyboard's range from 0 to 1: `#ff8000` gives 1,
  // about 0.502 and 0. This needs the six-digit form with a leading `#`.
  const [red, green, blue] = [1, 3, 5].map((at) => Number.parseInt(background.slice(at, at + 2), 16) / 255);
  const { size } = firstPaint();
  const color = `red="${red}" green="${green}" blue="${blue}" alpha="1" colorSpace="custom" customColorSpace="sRGB"`;
  // `replaced` throws if a pattern finds nothing. These patterns also match the lines written by
  // an earlier run, so a changed colour or size gets through.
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
  const hasSocial = present.includes(services.social);
  copyCode("PushMessages.swift", app, accountFile !== undefined);
  copyCode("SocialEvents.swift", app, hasSocial);
  // With social events off, the empty text removes the call, just as the line above deletes
  // `SocialEvents.swift`.
  writeOwnPart(
    `${app}/AppDelegate.swift`,
    "social events",
    "[UIApplication.LaunchOptionsKey: Any]?) -> Bool {",
    hasSocial ? "        awaitConsentToSocialEvents()" : "",
  );
  // iOS ignores these settings of the wrapper's own view, which is inside this one.
  writeOwnPart(
    `${app}/App.swift`,
    "status bar",
    ".ignoresSafeArea()",
    `                .statusBarHidden()
                .persistentSystemOverlays(.hidden)`,
  );
  // The plugin's default is an older version of the consent SDK. Version 3 renamed the API that the plugin uses.
  edit("node_modules/cordova-plugin-consent/plugin.xml", (text) =>
    replaced(text, [/(?<="GoogleUserMessagingPlatform" spec=)".*?"/, '"~> 2.7"']),
  );

  const accounts = `${app}/GoogleService-Info.plist`;
  // `force` lets the removal pass when there is no copy, as in a project that never had accounts.
  if (accountFile) copyFileSync(accountFile, accounts);
  else rmSync(accounts, { force: true });
  // The app chooses whether analytics may read the advertising id.
  const analytics = `  pod 'CapacitorFirebaseAnalytics/${tracksPlayers(settings) ? "Analytics" : "AnalyticsWithoutAdIdSupport"}', :path => '../../node_modules/@capacitor-firebase/analytics'`;
  // The pod stands between the same markers each time, so switching the variant replaces the line,
  // and without accounts it disappears.
  writeOwnPart("ios/App/Podfile", "analytics", "# Add your Pods here", accountFile ? analytics : "");
}

async function drawPictures(): Promise<void> {
  for (const [file, draw] of Object.entries(iosPictures)) writeFileSync(`${pictures}/${file}`, await draw());
}
